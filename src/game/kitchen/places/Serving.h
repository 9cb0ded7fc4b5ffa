#pragma once

#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct FoodsItem;

/// Who hands a dish over.
class IOrderItemCompleter {
public:
    virtual ~IOrderItemCompleter() = default;

    /// The dish was taken, for the order item on that object.
    virtual void OnOrderComplete(Engine::SceneObject& completedOrder) = 0;
};

/// For orders that are completed without a dish.
class FakeOrderCompleter : public IOrderItemCompleter {
public:
    void OnOrderComplete(Engine::SceneObject&) override {}
};

/// Who takes dishes for the visitors.
class IOrderController {
public:
    virtual ~IOrderController() = default;

    /// False when nobody waits for it. The sender may be null.
    virtual bool TryCompleteOrderItem(const FoodsItem& item, IOrderItemCompleter* orderSender) = 0;
};

}  // namespace Rerorod
