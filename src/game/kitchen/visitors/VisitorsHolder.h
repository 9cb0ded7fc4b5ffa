#pragma once

#include <string>
#include <vector>

#include "game/kitchen/places/Serving.h"
#include "game/kitchen/visitors/VisitorOrderController.h"

namespace Rerorod {

class FoodPlace;
struct OrderFailedOrderItem;

/// A dish that is open, and the seat that waits for it.
struct OrderStruct {
    Engine::Ref<OrderItemController> OrderController;
    Engine::Ref<VisitorOrderController> VisitorController;
};

/// The counter: the seats below its object, and all dishes that are open at them. A dish that is served goes
/// to the visitor who has the least patience left. Places and machines ask here what is wanted.
class VisitorsHolder : public BaseLevelComponent, public IOrderController {
public:
    static constexpr int32_t MaxComeOutOffset = 100;

    /// From left to right.
    std::vector<Engine::Ref<VisitorOrderController>> VisitorOrderControllers;

    /// The first free seat; empty when there is none.
    Engine::Ref<VisitorOrderController> FreeOrder() const;
    int32_t AvailableCustomersCount() const;
    /// Resolved when all who are here now have left.
    Engine::Promise<> IsAllVisitorsLeft() const;
    std::vector<Engine::Promise<>> VisitorsFinishPromise() const;

    /// With `pauseTimer` the visitor waits until somebody plays the seat's timer.
    void SpawnVisitor(VisitorOrderController& slot, const OrderModel& order, bool force, bool pauseTimer);
    void CloseAllOrders();
    /// Whoever leaves later is drawn in front.
    int32_t CalculateComeOutLayerOffset();

    bool CanServe(const FoodsItem& item) const;
    bool TryCompleteOrderItem(const FoodsItem& item, IOrderItemCompleter* orderSender) override;
    void Cheat_CompleteNextOrderItem();

    /// How many open dishes these foods make, once they are cooked.
    int32_t GetReadyFoodOrdersCount(const FoodList& foods) const;
    /// More open dishes need these foods than places hold them.
    bool CanAddNewFoodSet(const FoodList& foods) const;
    static bool IsPartOfTheOrder(const OrderItemController& order, const FoodList& foods,
                                 bool needStrictEqual);
    /// In the same order.
    static bool IsExactMatch(const OrderItemController& order, const FoodList& foods);
    static bool CanServeFoodToOrder(const OrderItemController& order, const FoodsItem& item);
    static std::vector<FoodList> ExtractFoods(const std::vector<Engine::Ref<FoodPlace>>& places);

    // What boosters do
    /// The visitor who is closest to leaving has full patience again.
    void OnBoosterSweetDreamActivated();
    void OnBoostPatientVisitors();
    /// The visitor whose open dishes pay most gets them all.
    void OnBoostCompleteAllOrders();
    /// The first of those whose open dishes pay most; empty when there are none.
    Engine::Ref<VisitorOrderController> GetMaxCostVisitor(
        const std::vector<Engine::Ref<VisitorOrderController>>& seats) const;
    int32_t GetOrderCost(const VisitorOrderController& visitor) const;

    void Init(LevelStarter& starter) override;

private:
    void InitPool(const std::string& restaurant);
    std::vector<Engine::Ref<VisitorOrderController>> WaitingVisitors() const;
    void SetupOrders(VisitorOrderController& slot, const VisitorOrderController::OrderItems& items,
                     bool pauseTimer);
    bool CompleteOrderStruct(IOrderItemCompleter* orderSender, OrderStruct order);
    void Forget(const OrderItemController* item);
    void OnFailedOrderItem(const OrderFailedOrderItem& event);
    void ReplaceNextVisitorOrder(const OrderItemController& item);

    std::vector<OrderStruct> _orders;  // oldest first
    Engine::Ref<PoolVisitorView> _pool;
    Engine::Ref<VisitorOrderController> _lastFailedVisitor;
    int32_t _comeOutOffset = 0;
};

}  // namespace Rerorod
