/*
 * Lends a slot the pooled foods of one dish and gives them back when the dish is served or given
 * up. Whether the slot is free depends on the held foods alone, so it is free again while its
 * checkmark still plays.
 */
#include "game/kitchen/orders/OrderItemController.h"

#include "game/events/KitchenEvents.h"
#include "game/kitchen/orders/OrderItemView.h"
#include "game/kitchen/places/Serving.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OrderItemController, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderItemController") {
    type.base<FoodPoolGetterBase>();
}

OrderItemView& OrderItemController::View() const {
    return *Owner().GetComponent<OrderItemView>();
}

void OrderItemController::Setup(const OrderItemModel& model) {
    Model = model;
    // Foods are appended, so the slot must have been freed before.
    for (const FoodModel& food : *model.Foods) _foodsItem.Foods.push_back(GetFood(food, &Owner()));
    View().Show(_foodsItem.Foods);
}

bool OrderItemController::CompleteOrderItem(IOrderItemCompleter* orderSender, float animationDelay) {
    if (IsFree()) return false;
    const FoodList foods = Foods();
    if (orderSender) orderSender->OnOrderComplete(Owner());
    QL::EventManager::Fire(OrderCompleteOrderItem{foods});

    const auto [price, bonus] = LevelProcessManager::CalculateMoneyForFoods(foods);
    CurrentlyCompletingOrderItem = View()
                                       .ShowCompleteOrderAnimation(animationDelay, price + bonus)
                                       .Then([self = Engine::Ref<OrderItemController>(this)] {
                                           // A new dish may have moved in while the checkmark
                                           // played, and hiding the slot would then hide that
                                           // dish.
                                           if (self && self->IsFree()) self->Hide();
                                       });
    FreeOrderItem();
    return true;
}

void OrderItemController::FinishOrder() {
    // Fired while the slot still holds its foods, so that listeners can read them.
    QL::EventManager::Fire(OrderFailedOrderItem{this});
    FreeOrderItem();
    View().ResetAnimationSequences();
}

void OrderItemController::FreeOrderItem() {
    ReturnToPool(_foodsItem.Foods);
    _foodsItem.Clear();
}

void OrderItemController::OnSuperFoodActivated() {
    if (!IsFree()) View().Show(_foodsItem.Foods);
}

}  // namespace Rerorod
