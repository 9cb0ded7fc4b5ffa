#include "game/screens/boosters/effects/BaseBoosterEffectController.h"

#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Promise.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/effects/BoosterEffectItemView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseBoosterEffectController, "Rerorod.Level.Core.BaseBoosterEffectController") {
    type.base<BaseLevelComponent>();
    type.member("BackgroundAlpha", &BaseBoosterEffectController::BackgroundAlpha);
    type.member("BackgroundFadeInDuration", &BaseBoosterEffectController::BackgroundFadeInDuration);
    type.member("BackgroundFadeOutDuration", &BaseBoosterEffectController::BackgroundFadeOutDuration);
    type.member("BoosterInAnimationDuration", &BaseBoosterEffectController::BoosterInAnimationDuration);
    type.member("DelayOnStart", &BaseBoosterEffectController::DelayOnStart);
    type.member("DelayBetweenLetters", &BaseBoosterEffectController::DelayBetweenLetters);
    type.member("DelayToScroll", &BaseBoosterEffectController::DelayToScroll);
    type.member("DelayBeforeLetterIn", &BaseBoosterEffectController::DelayBeforeLetterIn);
    type.member("DelayBeforeBackgroundFadeOut", &BaseBoosterEffectController::DelayBeforeBackgroundFadeOut);
    type.member("GlowAnimationName", &BaseBoosterEffectController::GlowAnimationName);
    type.member("ViewsPool", &BaseBoosterEffectController::ViewsPool);
    type.member("GlowAnimation", &BaseBoosterEffectController::GlowAnimation);
    type.member("BackgroundCanvasGroup", &BaseBoosterEffectController::BackgroundCanvasGroup);
}

void BaseBoosterEffectController::Reset() {
    _targets.clear();
    BackgroundCanvasGroup->BlocksInput = false;
    BackgroundCanvasGroup->Alpha = 0;
}

Engine::Task<> BaseBoosterEffectController::PlayEffect(BoosterType boosterType) {
    const Engine::Sequence interrupted = std::exchange(_sequence, TweenHelper::CreateSequence(this));
    TweenHelper::ResetSequence(interrupted, false);
    for (const auto& view : std::exchange(_views, {})) view->Deinit();

    BackgroundCanvasGroup->BlocksInput = true;
    BackgroundCanvasGroup->Alpha = 0;
    _sequence
        .Insert(DelayOnStart,
                Engine::FadeTo(*BackgroundCanvasGroup, BackgroundAlpha, BackgroundFadeInDuration)
                    .SetEase(Engine::Ease::InOutSine))
        .InsertCallback(DelayOnStart, [this] { PlayGlowAnimation(); });
    float delay = DelayOnStart;
    for (const Target& target : _targets) {
        InsertFlight(target, boosterType, delay);
        delay += DelayBetweenLetters + (target.ScrollTo ? DelayToScroll : 0);
    }
    _sequence.AppendInterval(DelayBeforeBackgroundFadeOut)
        .Append(Engine::FadeTo(*BackgroundCanvasGroup, 0, BackgroundFadeOutDuration)
                    .SetEase(Engine::Ease::InOutSine))
        .AppendCallback([this] { Reset(); });

    const Engine::Promise<bool> end = _sequence.Completion();
    co_await end;
}

void BaseBoosterEffectController::InsertFlight(const Target& target, BoosterType boosterType, float delay) {
    const Engine::Ref<BoosterEffectItemView> view = _views.emplace_back(ViewsPool->GetItem());
    view->SetupIcon(boosterType);
    _sequence.Insert(DelayOnStart, view->GetInSequence());
    if (target.ScrollTo) _sequence.InsertCallback(delay, target.ScrollTo);
    const float takeOff = delay + BoosterInAnimationDuration;
    _sequence.Insert(takeOff, view->GetOutSequence(target.Cell));
    _sequence.InsertCallback(takeOff + DelayBeforeLetterIn, target.Open);
}

bool BaseBoosterEffectController::IsPlaying() const {
    return BackgroundCanvasGroup->BlocksInput;
}

void BaseBoosterEffectController::PlayGlowAnimation() {
    GlowAnimation->PlayAnimation(GlowAnimationName);
}

void BaseBoosterEffectController::GiveBack(const BoosterActivated& booster) {
    if (booster.IsPurchasedBooster)
        GameState::Instance().BoostersController->AddBoosters(booster.BoosterType, 1, "refund");
}

}  // namespace Rerorod
