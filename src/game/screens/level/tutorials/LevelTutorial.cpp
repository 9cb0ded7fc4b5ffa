#include "game/screens/level/tutorials/LevelTutorial.h"

#include <utility>

#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Button.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/LevelRecords.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelTutorial::TutorialStep, "Rerorod.Level.Tutorials.LevelTutorial.TutorialStep") {
    type.member("CanvasGroup", &LevelTutorial::TutorialStep::CanvasGroup);
    type.member("Text", &LevelTutorial::TutorialStep::Text);
}

DESCRIBE(LevelTutorial, "Rerorod.Level.Tutorials.LevelTutorial") {
    type.base<Engine::Component>();
    type.member("HoleScreen", &LevelTutorial::HoleScreen);
    type.member("HoleScreenCanvasGroup", &LevelTutorial::HoleScreenCanvasGroup);
    type.member("TapTarget", &LevelTutorial::TapTarget);
}

void LevelTutorial::TutorialStep::Show() const {
    CanvasGroup->Owner().SetActive(true);
    CanvasGroup->Alpha = 0;
    Engine::FadeTo(*CanvasGroup, 1, FadeDuration);
}

void LevelTutorial::TutorialStep::Hide() const {
    CanvasGroup->Owner().SetActive(false);
}

bool LevelTutorial::WasShown() const {
    return Engine::Preferences::Shared().GetInt(Name()) != 0;
}

void LevelTutorial::ResetShown() const {
    Engine::Preferences::Shared().SetInt(Name(), 0);
}

Engine::Ref<Rerorod::LevelTutorial> LevelTutorial::Start(const Engine::Component& manager) const {
    Engine::Preferences::Shared().SetInt(Name(), 1);
    return Owner().Copy(&manager.Owner())->GetComponent<LevelTutorial>();
}

void LevelTutorial::OnStart() {
    TapTarget->Clicked.Add({this, &LevelTutorial::OnTap});
    Run().Forget();
}

Engine::Task<> LevelTutorial::Run() {
    const bool isAlive = co_await Engine::FrameEnd(LifeToken());
    if (isAlive) Begin();
}

void LevelTutorial::LogShowStep(int32_t index) const {
    GameAnalytics::Facade().LogEvent(TutorialWindowOpenedEvent(Name(), index));
}

void LevelTutorial::ShowHoleScreen() {
    _fade.Kill();
    HoleScreen->SetupBackground(true);
    HoleScreenCanvasGroup->Alpha = 0;
    HoleScreenCanvasGroup->BlocksInput = true;
    _fade = Engine::FadeTo(*HoleScreenCanvasGroup, 1, FadeDuration);
}

void LevelTutorial::HideHoleScreen() {
    _fade.Kill();
    HoleScreenCanvasGroup->BlocksInput = false;
    _fade = Engine::FadeTo(*HoleScreenCanvasGroup, 0, FadeDuration).OnComplete([this] {
        HoleScreen->SetupBackground(false);
    });
}

void LevelTutorial::AddHole(const Engine::Ref<Engine::SceneObject>& target, Engine::Vector2 scale,
                            Engine::Vector2 offset) {
    HoleScreen->SetupHole(target, scale, offset, false);
}

float LevelTutorial::ZoomOf(const Engine::SceneObject& target) const {
    return target.Transform.LossyScale().X / Owner().Transform.LossyScale().X;
}

void LevelTutorial::OnNextTap(Runtime::Action action) {
    _onTap = std::move(action);
    Engine::Input::Get().RefuseDoubleClick();  // it would turn a page that nobody has read
    TapTarget->Owner().SetActive(true);
}

void LevelTutorial::OnTap() {
    if (!_onTap) return;
    TapTarget->Owner().SetActive(false);
    std::exchange(_onTap, nullptr)();
}

}  // namespace Rerorod
