#include "game/core/windows/WindowBackground.h"

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/windows/WindowManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BackSprite, "Rerorod.Common.UI.BackSprite") {
    type.member("Type", &BackSprite::Type);
    type.member("Sprite", &BackSprite::Sprite);
    type.member("Color", &BackSprite::Color);
}

DESCRIBE(WindowBackground, "Rerorod.Common.UI.WindowBackground") {
    type.base<Engine::Component>();
    type.note(ContentInfo{.IsCached = true});
    type.member("Sprites", &WindowBackground::Sprites);
    type.member("FadeTime", &WindowBackground::FadeTime);
    type.member("WaitTime", &WindowBackground::WaitTime);
    type.member("OverrideCanvas", &WindowBackground::OverrideCanvas);
}

void WindowBackground::Init() {
    Resetup();
    Owner().GetComponent<Engine::Button>()->Clicked.Add({this, &WindowBackground::OnClick});
}

void WindowBackground::Show(bool force, BackgroundType backgroundType) {
    EndFade();
    const auto found = std::ranges::find(Sprites, backgroundType, &BackSprite::Type);
    const BackSprite look = found == Sprites.end() ? BackSprite{} : *found;
    Engine::Image& image = *Owner().GetComponent<Engine::Image>();
    image.Sprite = look.Sprite;
    image.Color = look.Color;

    if (std::exchange(_shown, true)) return;
    Owner().SetActive(true);
    Fade(1);
    if (force) EndFade();
}

void WindowBackground::Hide(bool force) {
    EndFade();
    if (std::exchange(_shown, false)) {
        Fade(0);
        _fade.OnComplete([this] { Owner().SetActive(false); });
    } else if (force) {
        Owner().SetActive(false);
    }
}

void WindowBackground::Resetup() {
    EndFade();
    _shown = false;
    Owner().GetComponent<Engine::CanvasGroup>()->Alpha = 0;
    Owner().SetActive(false);
}

void WindowBackground::OnClick() {
    const Engine::Ref<WindowController> top = WindowManager::Get().CurrentWindow();
    WindowManager::Get().TryToHideByBackgroundClick();
    if (WindowManager::Get().CurrentWindow() == top)
        Engine::Input::Get().ForgetClick();
    else
        Engine::Input::Get().RefuseDoubleClick();  // it would close the window below, too
}

void WindowBackground::Fade(float alpha) {
    Engine::CanvasGroup& group = *Owner().GetComponent<Engine::CanvasGroup>();
    _fade = TweenTo(group, &Engine::CanvasGroup::Alpha, alpha, FadeTime).SetDelay(WaitTime);
}

void WindowBackground::EndFade() {
    TweenHelper::ResetSequence(_fade, true, true);
}

}  // namespace Rerorod
