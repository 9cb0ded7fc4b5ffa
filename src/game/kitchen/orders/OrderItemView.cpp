/*
 * Shows the foods of a slot and plays the timed effects of a served dish. One sequence drives the
 * checkmark, the shockwave and the coins, and its completion is handed out as a promise. Showing a
 * new dish resets both the sequence and the effects, so nothing of the previous dish lingers. Init
 * has to run first, as it supplies the manager that flies the coins.
 */
#include "game/kitchen/orders/OrderItemView.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/sound/SoundHelper.h"
#include "game/events/KitchenEvents.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/orders/FlyingItemsManager.h"
#include "game/screens/level/LevelStarter.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OrderItemView, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderItemView") {
    type.base<BaseLevelComponent>();
    type.member("CheckmarkAnimation", &OrderItemView::CheckmarkAnimation);
    type.member("BoosterShockwave", &OrderItemView::BoosterShockwave);
    type.member("BoosterShockwaveParticles", &OrderItemView::BoosterShockwaveParticles);
    type.member("DefaultSkin", &OrderItemView::DefaultSkin);
    type.member("AnimationName", &OrderItemView::AnimationName);
    type.member("BoosterShockwaveAnimationName", &OrderItemView::BoosterShockwaveAnimationName);
    type.member("BubbleTipSound", &OrderItemView::BubbleTipSound);
}

static void RunAnimation(const Engine::Ref<SkeletonGraphicsWrapper>& animation, const std::string& name) {
    if (!animation) return;
    animation->Show();
    // ResetAnimation leaves the animation paused, so it has to be released before it can play.
    animation->SetupPause(false);
    animation->PlayAnimation(name);
}

static void ResetAnimation(const Engine::Ref<SkeletonGraphicsWrapper>& animation) {
    if (!animation) return;
    animation->Hide();
    animation->RewindToStartFrame();
    animation->SetupPause(true);
}

void OrderItemView::Init(LevelStarter& starter) {
    _flyingItemsManager = starter.FlyingItemsManager;
    ResetAnimationSequences();
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &OrderItemView::OnGamePause});
}

void OrderItemView::Show(const FoodControllers& foods) {
    // Each food is handed the whole list, not just itself.
    for (const Engine::Ref<FoodController>& food : foods) food->ShowOrder(foods, nullptr);
    ResetAnimationSequences();
    Show();
}

// Without a delay the effects start at 0 s, the coins fly at 0.5 s, and the effects are hidden at
// 2 s, when the sequence ends. A delay shifts all of these by the same amount.
Engine::Promise<> OrderItemView::ShowCompleteOrderAnimation(float animationDelay, int32_t dishRewardValue) {
    if (BubbleTipSound.IsValid()) SoundHelper::PlaySound(BubbleTipSound);
    if (CheckmarkAnimation) {
        CheckmarkAnimation->SetupSkin(DefaultSkin);
        CheckmarkAnimation->SetupTimeScale(1.8f);
    }
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    QL::EventManager::Fire(KitchenStartCompleteOrderItem{});
    _sequence.AppendInterval(animationDelay)
        .AppendCallback([this] { PlayEffects(); })
        .AppendInterval(0.5)
        .AppendCallback([this, dishRewardValue] { SpawnCoinsAnimations(dishRewardValue); })
        .AppendInterval(1.5)
        .AppendCallback([this] { ResetEffects(); });
    // OrderView::FinishOrder waits for this promise before the bubble bursts, so it has to settle
    // even if the sequence is stopped early.
    return Engine::Outcome(_sequence.Completion());
}

void OrderItemView::SpawnCoinsAnimations(int32_t dishRewardValue) {
    // The flight is not awaited, so its length does not hold up the promise of the checkmark. The
    // start position is read when the coins leave, not when the sequence is built.
    _flyingItemsManager->FlyMoney(Owner().Transform.GetPosition(), dishRewardValue).Forget();
}

void OrderItemView::ResetAnimationSequences() {
    // The sequence goes first, so that none of its pending callbacks can start the effects again
    // after they are hidden.
    TweenHelper::ResetSequence(_sequence);
    ResetEffects();
}

void OrderItemView::PlayEffects() {
    RunAnimation(CheckmarkAnimation, AnimationName);
    TryPlayBoosterAnimation();
}

void OrderItemView::TryPlayBoosterAnimation() {
    RunAnimation(BoosterShockwave, BoosterShockwaveAnimationName);
    if (BoosterShockwaveParticles) BoosterShockwaveParticles->Play();
}

void OrderItemView::ResetEffects() {
    ResetAnimation(CheckmarkAnimation);
    ResetAnimation(BoosterShockwave);
    if (BoosterShockwaveParticles) BoosterShockwaveParticles->Stop();
}

void OrderItemView::OnGamePause(const OnPauseChanged& event) {
    // Freezes the steps still to come, and with them the promise of the checkmark. The effects'
    // own animations are not touched here.
    _sequence.SetTimeScale(event.IsPaused ? 0 : 1);
}

}  // namespace Rerorod
