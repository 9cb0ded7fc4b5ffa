#include "game/kitchen/rules/MoneyTargetHandler.h"

#include "engine/objects/Object.h"
#include "game/events/KitchenEvents.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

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

}  // namespace Rerorod
