/*
 * Adds up a cooking level's score, dishes, visitors and coins from game events. Each handler keeps
 * its own totals and subscribes in its constructor, so it has to exist before the events it should
 * count. DeInit ends the counting but leaves the totals to be read. An event type added to a
 * constructor needs its counterpart in DeInit.
 */
#include "game/screens/level/income/KitchenIncomeHandlers.h"

#include "game/events/KitchenEvents.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

using QL::EventManager;

ComboScoreHandler::ComboScoreHandler(LevelActiveCheck isLevelActive)
    : KitchenIncomeHandler(std::move(isLevelActive)) {
    EventManager::Subscribe<ComboStepChanged>(this, {this, &ComboScoreHandler::OnComboStep});
}

void ComboScoreHandler::DeInit() {
    EventManager::Unsubscribe<ComboStepChanged>({this, &ComboScoreHandler::OnComboStep});
}

void ComboScoreHandler::OnComboStep(const ComboStepChanged& step) {
    // The score is added whatever IsLevelActive says, unlike the combo's money in
    // SoftCurrencyHandler.
    Score += step.Score;
}

ServedDishHandler::ServedDishHandler(LevelActiveCheck isLevelActive)
    : KitchenIncomeHandler(std::move(isLevelActive)) {
    EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &ServedDishHandler::OnOrderItem});
}

void ServedDishHandler::DeInit() {
    EventManager::Unsubscribe<OrderCompleteOrderItem>({this, &ServedDishHandler::OnOrderItem});
}

void ServedDishHandler::OnOrderItem(const OrderCompleteOrderItem&) {
    if (IsLevelActive()) ++ServedDishes;
}

ServedVisitorsHandler::ServedVisitorsHandler(LevelActiveCheck isLevelActive)
    : KitchenIncomeHandler(std::move(isLevelActive)) {
    EventManager::Subscribe<VisitorItemCompleted>(this, {this, &ServedVisitorsHandler::OnItemCompleted});
    EventManager::Subscribe<VisitorTimerFinished>(this, {this, &ServedVisitorsHandler::OnTimerFinished});
}

void ServedVisitorsHandler::DeInit() {
    EventManager::Unsubscribe<VisitorItemCompleted>({this, &ServedVisitorsHandler::OnItemCompleted});
    EventManager::Unsubscribe<VisitorTimerFinished>({this, &ServedVisitorsHandler::OnTimerFinished});
}

void ServedVisitorsHandler::OnItemCompleted(const VisitorItemCompleted& item) {
    // A visitor counts once, with the last dish: an order of three dishes adds 1 visitor, and the
    // hearts reported with the third.
    if (!IsLevelActive() || !item.IsLastDish) return;
    ++ServedVisitors;
    TotalHearts += item.HeartCount;
}

SoftCurrencyHandler::SoftCurrencyHandler(LevelActiveCheck isLevelActive)
    : KitchenIncomeHandler(std::move(isLevelActive)) {
    // The reward object is shared, so holders of the pointer see its value grow with each coin
    // earned.
    SoftCurrencyReward->Type = RewardItemType::Currency;
    SoftCurrencyReward->Name = "Soft";
    EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &SoftCurrencyHandler::OnOrderItem});
    EventManager::Subscribe<ComboStepChanged>(this, {this, &SoftCurrencyHandler::OnComboStep});
    EventManager::Subscribe<VisitorLikeReceived>(this, {this, &SoftCurrencyHandler::OnLike});
}

void SoftCurrencyHandler::DeInit() {
    EventManager::Unsubscribe<OrderCompleteOrderItem>({this, &SoftCurrencyHandler::OnOrderItem});
    EventManager::Unsubscribe<ComboStepChanged>({this, &SoftCurrencyHandler::OnComboStep});
    EventManager::Unsubscribe<VisitorLikeReceived>({this, &SoftCurrencyHandler::OnLike});
}

void SoftCurrencyHandler::OnOrderItem(const OrderCompleteOrderItem& dish) {
    // Food and booster money are kept apart but paid together: 10 and 3 raise FoodMoney by 10,
    // BoosterMoney by 3 and the reward by 13.
    const auto [food, booster] = LevelProcessManager::CalculateMoneyForFoods(dish.Foods);
    Earn(FoodMoney, food);
    Earn(BoosterMoney, booster);
}

void SoftCurrencyHandler::OnComboStep(const ComboStepChanged& step) {
    Earn(TotalComboMoney, step.Money);
}

// All coins come through here, so a source and the reward change together or, in an inactive
// level, not at all. Adding to a source elsewhere would break the sum.
void SoftCurrencyHandler::Earn(int32_t& source, int32_t money) {
    if (!IsLevelActive()) return;
    source += money;
    SoftCurrencyReward->Value += money;
}

}  // namespace Rerorod
