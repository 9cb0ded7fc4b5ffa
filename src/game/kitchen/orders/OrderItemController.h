#pragma once

#include "engine/tasks/Promise.h"
#include "game/kitchen/model/FoodsItem.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/kitchen/pools/FoodPoolGetterBase.h"

namespace Rerorod {

class IOrderItemCompleter;
class OrderItemView;

/// One slot of a bubble. It holds the foods of a dish until that is served or given up.
class OrderItemController : public FoodPoolGetterBase {
public:
    OrderItemModel Model;
    /// Pending while the checkmark plays.
    Engine::Promise<> CurrentlyCompletingOrderItem = Engine::Promise<>::Resolved();

    void Setup(const OrderItemModel& model);
    bool IsFree() const { return _foodsItem.IsEmpty(); }
    FoodList Foods() const { return _foodsItem.FoodModels(); }
    /// The slot waits for just that dish.
    bool Equals(const FoodsItem& other) const { return !IsFree() && _foodsItem.Equals(other); }

    /// False when the slot is free.
    bool CompleteOrderItem(IOrderItemCompleter* orderSender, float animationDelay = 0);
    /// Gives the dish up.
    void FinishOrder();
    void FreeOrderItem();
    /// Shows the foods anew.
    void OnSuperFoodActivated();

private:
    OrderItemView& View() const;

    FoodsItem _foodsItem;
};

}  // namespace Rerorod
