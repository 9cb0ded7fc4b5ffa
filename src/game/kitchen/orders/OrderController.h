#pragma once

#include <vector>

#include "engine/tasks/Promise.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class IOrderItemCompleter;
class OrderItemController;
class OrderView;

/// A seat's way to its bubble, which lies on the same object and is hidden until the first order.
class OrderController : public BaseLevelComponent {
public:
    Engine::Ref<Rerorod::OrderView> OrderView;

    bool IsFree() const;
    std::vector<Engine::Ref<OrderItemController>> Setup(const OrderModel& order);
    /// 1 is full patience.
    void SliderProgress(float progress);
    bool CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender);
    /// Resolves when the bubble is gone, also when something failed on the way.
    Engine::Promise<> FinishOrder();

    void Init(LevelStarter&) override;
    void PostInit(LevelStarter&) override { Hide(); }
};

}  // namespace Rerorod
