/*
 * Passes what happens to a visitor's order on to the OrderView on the same object. Init finds that
 * view and must run before the other methods, which use it without a check.
 */
#include "game/kitchen/orders/OrderController.h"

#include "game/kitchen/orders/OrderView.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(OrderController, "Rerorod.Kitchen.Visitor.VisitorOrder.OrderController") {
    type.base<BaseLevelComponent>();
}

void OrderController::Init(LevelStarter&) {
    OrderView = Owner().GetComponent<Rerorod::OrderView>();
}

bool OrderController::IsFree() const {
    return OrderView->IsFree();
}

std::vector<Engine::Ref<OrderItemController>> OrderController::Setup(const OrderModel& order) {
    return OrderView->Setup(*order.OrderItems);
}

void OrderController::SliderProgress(float progress) {
    OrderView->SliderProgress(progress);
}

bool OrderController::CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender) {
    return OrderView->CompleteItem(item, orderSender);
}

Engine::Promise<> OrderController::FinishOrder() {
    const Engine::Promise<> finish = OrderView->FinishOrder();
    // The view is captured by its own reference and checked, since it may be destroyed before the
    // promise is fulfilled. Failures along this chain are logged.
    finish
        .Then([view = OrderView] {
            if (view) view->HideContainer();
        })
        .Catch(QL::Log::TracePromiseException);
    // The caller gets the view's own promise, not the chain, so it sees a failure too and does not
    // wait for the hiding.
    return finish;
}

}  // namespace Rerorod
