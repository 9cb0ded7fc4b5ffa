#include "game/kitchen/rules/LevelTargetHandlers.h"

#include "game/config/levels/GameLevelsConfig.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void BaseLevelTargetHandler::AddProgress(int32_t amount) {
    if (!CurLevelActive()) return;
    _curLevelTargetProgress += amount;
    QL::EventManager::Fire(LevelTargetProgressChanged{_curLevelTargetProgress});
}

DishLevelTargetHandler::DishLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck)
    : BaseLevelTargetHandler(target, std::move(activeCheck)) {
    QL::EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &DishLevelTargetHandler::OnDish});
}

void DishLevelTargetHandler::DeInit() {
    QL::EventManager::Unsubscribe<OrderCompleteOrderItem>({this, &DishLevelTargetHandler::OnDish});
}

LikeLevelTargetHandler::LikeLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck)
    : BaseLevelTargetHandler(target, std::move(activeCheck)) {
    QL::EventManager::Subscribe<VisitorLikeReceived>(this, {this, &LikeLevelTargetHandler::OnLike});
}

void LikeLevelTargetHandler::DeInit() {
    QL::EventManager::Unsubscribe<VisitorLikeReceived>({this, &LikeLevelTargetHandler::OnLike});
}

MoneyTargetHandler::MoneyTargetHandler(int32_t target, LevelActiveCheck activeCheck)
    : BaseLevelTargetHandler(target, std::move(activeCheck)) {
    QL::EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &MoneyTargetHandler::OnDish});
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &MoneyTargetHandler::OnComboStep});
    QL::EventManager::Subscribe<VisitorLikeReceived>(this, {this, &MoneyTargetHandler::OnLike});
}

void MoneyTargetHandler::DeInit() {
    QL::EventManager::Unsubscribe<OrderCompleteOrderItem>({this, &MoneyTargetHandler::OnDish});
    QL::EventManager::Unsubscribe<ComboStepChanged>({this, &MoneyTargetHandler::OnComboStep});
    QL::EventManager::Unsubscribe<VisitorLikeReceived>({this, &MoneyTargetHandler::OnLike});
}

void MoneyTargetHandler::OnDish(const OrderCompleteOrderItem& dish) {
    const auto [price, bonus] = LevelProcessManager::CalculateMoneyForFoods(dish.Foods);
    AddProgress(price + bonus);
}

void MoneyTargetHandler::OnComboStep(const ComboStepChanged& step) {
    AddProgress(step.Money);
}

std::shared_ptr<BaseLevelTargetHandler> CreateLevelTargetHandler(const LevelTargetInfo& target) {
    if (target.Type == LevelTarget::dish)
        return std::make_shared<DishLevelTargetHandler>(target.Count, IsLevelBeingPlayed);
    if (target.Type == LevelTarget::like)
        return std::make_shared<LikeLevelTargetHandler>(target.Count, IsLevelBeingPlayed);
    return std::make_shared<MoneyTargetHandler>(target.Count, IsLevelBeingPlayed);
}

}  // namespace Rerorod
