/*
 * Fades the blur effect in and out as WindowShowBlur events ask. OnStart puts the effect into its
 * off state and, except on old devices, subscribes. Each request then replaces the sequence before
 * it, so that two fades do not pull at the same values.
 */
#include "game/core/windows/ScreenBlurController.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/BlurBehind.h"
#include "game/basics/Configs.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ScreenBlurController, "Rerorod.Utils.ScreenBlurController") {
    type.base<Engine::Component>();
    type.member("AdditiveColor", &ScreenBlurController::AdditiveColor);
    type.member("Tint", &ScreenBlurController::Tint);
}

void ScreenBlurController::OnStart() {
    _blur = Owner().GetComponent<Engine::BlurBehind>();
    _blur->SetEnabled(false);
    _blur->Strength = 0;
    _blur->AdditiveColor = AdditiveColor.WithAlpha(0);
    if (!Configs::IsOldDevice())
        QL::EventManager::Subscribe<WindowShowBlur>(this, {this, &ScreenBlurController::OnShowBlur});
}

void ScreenBlurController::OnShowBlur(const WindowShowBlur& request) {
    using Engine::BlurBehind;
    const bool isOn = request.Enable;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence, true, true);
    // Fading in needs the effect on from the start. Fading out leaves it on until OnComplete, or
    // the blur would vanish at once.
    if (isOn) _blur->SetEnabled(true);
    // The colour tweens are joined to this one and run beside it, so the whole takes 0.5 seconds,
    // not 0.5 + 0.48 + 0.4.
    _sequence.Append(TweenTo(*_blur, &BlurBehind::Strength, isOn ? 1 : 0, 0.5));
    if (request.ApplyColorCorrection) {
        _sequence.Join(TweenTo(*_blur, &BlurBehind::Color, isOn ? Tint : Engine::Color::White(), 0.48));
        _sequence.Join(TweenTo(*_blur, &BlurBehind::AdditiveColor,
                               isOn ? AdditiveColor : AdditiveColor.WithAlpha(0), 0.4));
    }
    _sequence.OnComplete([this, isOn] { _blur->SetEnabled(isOn); });
    if (request.Force) TweenHelper::ResetSequence(_sequence, true, true);
}

}  // namespace Rerorod
