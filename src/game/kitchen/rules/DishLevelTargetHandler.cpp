/*
 * Adds one step for each completed order item, from construction until DeInit.
 */
#include "game/kitchen/rules/DishLevelTargetHandler.h"

#include "engine/objects/Object.h"
#include "game/events/KitchenEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DishLevelTargetHandler::DishLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck)
    : BaseLevelTargetHandler(target, std::move(activeCheck)) {
    QL::EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &DishLevelTargetHandler::OnDish});
}

void DishLevelTargetHandler::DeInit() {
    // This must name the same object and method as the constructor did, or the subscription would
    // remain.
    QL::EventManager::Unsubscribe<OrderCompleteOrderItem>({this, &DishLevelTargetHandler::OnDish});
}

}  // namespace Rerorod
