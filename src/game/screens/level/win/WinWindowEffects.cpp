#include "game/screens/level/win/WinWindowEffects.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/win/WinWindowPhraseBlock.h"
#include "game/screens/level/win/WinWindowSkillCheckBlock.h"
#include "game/screens/level/win/WinWindowTitleWaveAnimation.h"
#include "game/screens/level/win/WinWindowTotalBlock.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowEffects, "Rerorod.Windows.Kitchen.WinWindow.WinWindowEffects") {
    type.base<Engine::Component>();
    type.member("Confetti", &WinWindowEffects::Confetti);
    type.member("LetterParticle", &WinWindowEffects::LetterParticle);
    type.member("titleWaveAnimation", &WinWindowEffects::titleWaveAnimation);
    type.member("TitleCanvasGroup", &WinWindowEffects::TitleCanvasGroup);
    type.member("WinWindowPhraseBlock", &WinWindowEffects::WinWindowPhraseBlock);
    type.member("TotalRewardBlock", &WinWindowEffects::TotalRewardBlock);
    type.member("SkillCheckBlock", &WinWindowEffects::SkillCheckBlock);
    type.member("ButtonsCanvasGroup", &WinWindowEffects::ButtonsCanvasGroup);
    type.member("WindowObjects", &WinWindowEffects::WindowObjects);
}

void WinWindowEffects::Init() {
    TitleCanvasGroup->Alpha = 0;
    TotalRewardBlock->Hide();
    ToggleWindowsObjectsActiveState(false);
}

void WinWindowEffects::PlayEffectOnOpen() {
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.Append(GetTitleAnimation())
        .Append(WinWindowPhraseBlock->GetAnimationSequence())
        .Append(TotalRewardBlock->GetMainAnimationSequence())
        .Append(GetButtonsAnimation());
    if (SkillCheckBlock->NeedToShowSkillCheckBlock())
        _sequence.Join(SkillCheckBlock->GetMainAnimationSequence());
}

void WinWindowEffects::PlayAfterSkillCheckAdAnim(float multiplier) {
    ToggleWindowsObjectsActiveState(false);
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.Append(GetButtonsAnimation()).Join(TotalRewardBlock->GetTotalMultiplierSequence(multiplier));
}

void WinWindowEffects::Deinit() {
    TweenHelper::ResetSequence(_sequence);
    TotalRewardBlock->Deinit();
    WinWindowPhraseBlock->DeInit();
    Init();
}

Engine::Sequence WinWindowEffects::GetTitleAnimation() {
    TitleCanvasGroup->Alpha = 0;
    return TweenHelper::CreateSequence(this)
        .InsertCallback(0,
                        [this] {
                            GameState::Instance().VibrationController->Vibrate(VibrationPatterns::Positive);
                            Confetti->Play();
                        })
        .InsertCallback(0.3, [this] { LetterParticle->Play(); })
        .Insert(0, titleWaveAnimation->GetTitleAnimation())
        .Insert(0, FadeTo(*TitleCanvasGroup, 1, 0.5));
}

Engine::Sequence WinWindowEffects::GetButtonsAnimation() {
    ButtonsCanvasGroup->Alpha = 0;
    return TweenHelper::CreateSequence(this)
        .AppendCallback([this] { ToggleWindowsObjectsActiveState(true); })
        .Append(FadeTo(*ButtonsCanvasGroup, 1, 0.5));
}

void WinWindowEffects::ToggleWindowsObjectsActiveState(bool state) {
    for (const auto& object : WindowObjects) object->SetActive(state);
}

}  // namespace Rerorod
