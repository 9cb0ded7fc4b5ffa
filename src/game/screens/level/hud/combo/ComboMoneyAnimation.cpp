/*
 * Shows a running total beside a combo, of money or of the tournament's items. Each
 * ComboStepChanged goes to Play, which hides the counter and, from the second step on, sets its
 * values and plays it again. The counter is copied from a template when first needed and reused
 * for later combos. IsItemsIndicator chooses both the numbers that are counted and the picture.
 */
#include "game/screens/level/hud/combo/ComboMoneyAnimation.h"

#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/views/AnimatedCounter.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KitchenCounterIndicator, "Rerorod.Kitchen.UI.KitchenCounterIndicator") {
    type.base<Engine::Component>();
    type.member("CanvasGroup", &KitchenCounterIndicator::CanvasGroup);
    type.member("AnimatedCounter", &KitchenCounterIndicator::AnimatedCounter);
    type.member("IndicatorImage", &KitchenCounterIndicator::IndicatorImage);
    type.member("IndicatorAppearanceDuration", &KitchenCounterIndicator::IndicatorAppearanceDuration);
    type.member("IndicatorAppearanceDelay", &KitchenCounterIndicator::IndicatorAppearanceDelay);
    type.member("PlaySound", &KitchenCounterIndicator::PlaySound);
    type.member("IndicatorSound", &KitchenCounterIndicator::IndicatorSound);
}

DESCRIBE(ComboMoneyAnimation, "Rerorod.Kitchen.UI.ComboMoneyAnimation") {
    type.base<Engine::Component>();
    type.member("CounterIndicatorFab", &ComboMoneyAnimation::CounterIndicatorFab);
    type.member("IsItemsIndicator", &ComboMoneyAnimation::IsItemsIndicator);
}

void KitchenCounterIndicator::Init(bool isItemsIndicator) {
    const TournamentController& tournament = *GameState::Instance().TournamentController;
    // The picture is read only here, and Play calls Init just once for its counter, right after
    // creating it. Without a running event the template's picture stays.
    if (isItemsIndicator && tournament.IsEventRunning())
        IndicatorImage->Sprite = tournament.GetEventSprite(TournamentEventCdnResourcesNames::EventWindowIcon);
    // Only Init sets the scale to zero. Hide resets the alpha alone, so once the counter has grown
    // to full size, later showings just fade in.
    Owner().Transform.LocalScale = {};
    Hide();
}

void KitchenCounterIndicator::SetupValue(int32_t total, int32_t stepAmount) {
    // A count that is still running is brought to its end before its bounds change. With a total
    // of 30 and a step of 10, the new count goes from 20 to 30.
    AnimatedCounter->ForceCompleteAnimation();
    AnimatedCounter->SetupStartCount(total - stepAmount);
    AnimatedCounter->SetupEndCount(total);
    AnimatedCounter->StartAnimation(1);
}

void KitchenCounterIndicator::PlayAnimation(int32_t step) {
    // Play hides the counter before every step, so the later steps need the fade too, but with a
    // length of 0 it brings the alpha back at once.
    const float seconds = step == VisibleFromStep ? IndicatorAppearanceDuration : 0;
    Owner().SetActive(true);
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    // Join sets the fade beside the delay and not after it. At step 2 the fade takes 0.33 seconds
    // by default and outlasts the delay of 0.06, and then the scaling follows. At later steps the
    // delay is all there is to wait for.
    _sequence.AppendInterval(IndicatorAppearanceDelay)
        .Join(Engine::FadeTo(*CanvasGroup, 1, seconds).SetEase(Engine::Ease::InCubic))
        .Append(Engine::ScaleTo(Owner(), 1, seconds).SetEase(Engine::Ease::InCubic));
    PlayIndicatorSound();
    // Stays true until Hide, not just while the sequence runs.
    _isPlaying = true;
}

void KitchenCounterIndicator::PlayIndicatorSound() const {
    if (PlaySound) SoundHelper::PlaySound(IndicatorSound);
}

void KitchenCounterIndicator::Hide() {
    Owner().SetActive(false);
    CanvasGroup->Alpha = 0;
    _isPlaying = false;
}

bool KitchenCounterIndicator::IsActive() const {
    return Owner().IsActive();
}

void ComboMoneyAnimation::OnEnable() {
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &ComboMoneyAnimation::OnComboStep});
    // The template is only copied from and stays hidden itself.
    CounterIndicatorFab->Owner().SetActive(false);
}

void ComboMoneyAnimation::OnComboStep(const ComboStepChanged& event) {
    Play(event.Step, event.TotalMoney, event.TotalScore, event.Money, event.Score);
}

void ComboMoneyAnimation::Play(int32_t step, int32_t totalMoney, int32_t totalScore, int32_t stepMoney,
                               int32_t stepScore) {
    // Without a running event an items counter switches off its whole object, before a copy of the
    // template is made.
    if (IsItemsIndicator && !GameState::Instance().TournamentController->IsEventRunning())
        return Owner().SetActive(false);
    // This comes before the check of the step, so that the end of a combo, step -1, takes the
    // counter away. Steps 0 and 1 also leave it hidden.
    if (_indicator) _indicator->Hide();
    if (step < KitchenCounterIndicator::VisibleFromStep) return;
    if (!_indicator) {
        // The copy gets the template's parent, so it sits in the same place in the scene.
        _indicator = CreateInstance(CounterIndicatorFab, CounterIndicatorFab->Owner().Parent());
        _indicator->Init(IsItemsIndicator);
    }
    _indicator->SetupValue(IsItemsIndicator ? totalScore : totalMoney,
                           IsItemsIndicator ? stepScore : stepMoney);
    _indicator->PlayAnimation(step);
}

}  // namespace Rerorod
