/*
 * Flies coins from a dish or a bubble to the money counter. FlyMoney and FlyTips show their texts
 * and hand over to FlyCoins, which takes idle coins from a shared queue and starts FlyCoin for
 * each. A coin returns to the queue when it arrives and announces itself; the whole flight is
 * announced after its last coin. Init has to come first, because it fills the queue.
 */
#include "game/kitchen/orders/FlyingItemsManager.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/KitchenEvents.h"
#include "game/kitchen/orders/FloatingPictures.h"
#include "game/screens/level/hud/kitchen/CoinsTextAnimator.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FlyingItemsManager::CoinsLook, "Rerorod.Kitchen.FlyingItemsManager.CoinsLook") {
    using Look = FlyingItemsManager::CoinsLook;
    type.member("Offset", &Look::Offset);
    type.member("AppearanceTime", &Look::AppearanceTime);
    type.member("FloatingUpDuration", &Look::FloatingUpDuration);
    type.member("FloatingUpDistance", &Look::FloatingUpDistance);
    type.member("FirstCoinFlyDelay", &Look::FirstCoinFlyDelay);
    type.member("FlyStep", &Look::FlyStep);
    type.member("AppearanceEase", &Look::AppearanceEase);
    type.member("FloatingUpEase", &Look::FloatingUpEase);
}

DESCRIBE(FlyingItemsManager, "Rerorod.Kitchen.FlyingItemsManager") {
    type.base<Engine::Component>();
    type.member("OrderCoins", &FlyingItemsManager::OrderCoins);
    type.member("OrderCoinsLook", &FlyingItemsManager::OrderCoinsLook);
    type.member("TipsCoinsLook", &FlyingItemsManager::TipsCoinsLook);
    type.member("TipsBlockAppearanceDelay", &FlyingItemsManager::TipsBlockAppearanceDelay);
    type.member("CompleteByBoosterDelay", &FlyingItemsManager::CompleteByBoosterDelay);
    type.member("OrderCoinsTextAnimator", &FlyingItemsManager::OrderCoinsTextAnimator);
    type.member("TipsCoinsTextAnimator", &FlyingItemsManager::TipsCoinsTextAnimator);
    type.member("TipsSmileAnimator", &FlyingItemsManager::TipsSmileAnimator);
}

void FlyingItemsManager::Init() {
    QL::EventManager::Subscribe<CoinsTargetSet>(this, {this, &FlyingItemsManager::SetupTarget});
    // Emptied first, so that no coin gets into the queue twice if this runs again. Release then
    // also hides the coins and sets their starting scale.
    _freeCoins.clear();
    for (const Engine::Ref<FlyingReward>& coin : OrderCoins) Release(coin);
    if (OrderCoinsTextAnimator) OrderCoinsTextAnimator->Init();
    if (TipsCoinsTextAnimator) TipsCoinsTextAnimator->Init();
    if (TipsSmileAnimator) TipsSmileAnimator->Init();
}

void FlyingItemsManager::SetupTarget(const CoinsTargetSet& event) {
    _coinsTargetPoint = event.CoinsTarget;
}

Engine::Task<> FlyingItemsManager::FlyMoney(Engine::Vector3 startPos, int32_t amount) {
    if (OrderCoinsTextAnimator) OrderCoinsTextAnimator->ShowCoinsText(amount, startPos);
    return FlyCoins(startPos, amount, OrderCoinsLook);
}

Engine::Task<> FlyingItemsManager::FlyTips(const Engine::SceneObject& bubble, int32_t amount,
                                           bool isCompleteByBooster) {
    // Read before the wait, as the bubble is only a reference and may be gone when the delay is
    // over.
    const Engine::Vector3 startPos = bubble.Transform.GetPosition();
    // With the default values, tips wait 0 seconds, or 0.5 when a booster completed the order.
    const float delay = TipsBlockAppearanceDelay + (isCompleteByBooster ? CompleteByBoosterDelay : 0);
    const Engine::CancellationToken life = LifeToken();
    const bool isDue = co_await Engine::Seconds(delay, life);
    // The wait is tied to this component's life. If it was cut short, nothing of the component may
    // be touched any more.
    if (!isDue) co_return;
    if (TipsCoinsTextAnimator) TipsCoinsTextAnimator->ShowCoinsText(amount, startPos);
    if (TipsSmileAnimator) TipsSmileAnimator->ShowTipsSmile(startPos);
    const auto flight = FlyCoins(startPos, amount, TipsCoinsLook);
    co_await flight;
}

Engine::Task<> FlyingItemsManager::FlyCoins(Engine::Vector3 startPos, int32_t amount, CoinsLook look) {
    std::vector<Engine::Promise<>> flights;
    // Takes the least of the amount, CoinsForOneOrder and the idle coins: an amount of 25 sends 10
    // coins, or 4 if only 4 are idle. The check for an empty queue also keeps front() valid.
    for (int32_t i = 0; i < std::min(amount, CoinsForOneOrder) && !_freeCoins.empty(); ++i) {
        const Engine::Ref<FlyingReward> coin = _freeCoins.front();
        // Taken off the queue before it starts, so that a flight that overlaps this one cannot get
        // the same coin.
        _freeCoins.pop_front();
        flights.push_back(FlyCoin(coin, startPos, i, look).Result());
    }
    const Engine::Promise<> all = Engine::WhenAll(std::move(flights));
    co_await all;
    // The component may have been destroyed while the coins were flying.
    if (!IsDestroyed()) QL::EventManager::Fire(CoinsDeliveryFinished{});
}

Engine::Task<> FlyingItemsManager::FlyCoin(Engine::Ref<FlyingReward> coin, Engine::Vector3 startPos,
                                           int32_t index, CoinsLook look) {
    Engine::SceneObject& object = coin->Owner();
    object.SetActive(true);
    object.Transform.SetPosition(startPos + look.Offset);
    const Engine::Sequence rise = TweenHelper::CreateSequence(coin);
    rise.Append(Engine::ScaleTo(object, 1, look.AppearanceTime).SetEase(look.AppearanceEase))
        .Join(Engine::MoveBy(object, {0, look.FloatingUpDistance}, look.FloatingUpDuration,
                             Engine::Space::Local)
                  .SetEase(look.FloatingUpEase));

    const Engine::CancellationToken life = coin->LifeToken();
    // The coins leave one after another. With the default look, the first goes after 0.43 seconds
    // and the fourth, of index 3, after 0.43 + 3 * 0.03 = 0.52.
    co_await Engine::Seconds(look.FirstCoinFlyDelay + look.FlyStep * static_cast<float>(index), life);
    if (!coin) co_return;
    // The coin may leave before it has finished rising: by default even the tenth goes at 0.7
    // seconds, while the rise takes 0.75. Without the kill, both animations would move it at once.
    rise.Kill();
    // The target is read only now, so one that was set during the wait still counts.
    const auto arrival = coin->FlyingComponent->GetFlyingAnimation(_coinsTargetPoint).Completion(life);
    co_await arrival;
    if (!coin) co_return;
    // Released before the event is fired, so whoever handles it finds the coin idle again.
    Release(coin);
    QL::EventManager::Fire(CoinDeliveryFinished{});
}

// The scale is reset here so that the next flight can grow the coin anew. Coins join at the back
// and are taken from the front, so the one idle longest goes first.
void FlyingItemsManager::Release(const Engine::Ref<FlyingReward>& coin) {
    coin->Owner().SetActive(false);
    coin->Owner().Transform.LocalScale = {};
    _freeCoins.push_back(coin);
}

}  // namespace Rerorod
