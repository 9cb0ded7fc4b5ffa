/*
 * Declares the target handler that turns each completed order item into one step of progress.
 */
#pragma once

#include <cstdint>

#include "game/kitchen/rules/BaseLevelTargetHandler.h"

namespace Rerorod {

struct OrderCompleteOrderItem;

/// A level's target that counts served dishes.
class DishLevelTargetHandler final : public BaseLevelTargetHandler {
public:
    explicit DishLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck = {});
    // Ends the subscription even if nobody called DeInit, as it refers to this object. After an
    // explicit DeInit the call runs a second time.
    ~DishLevelTargetHandler() override { DeInit(); }
    void DeInit() override;

private:
    void OnDish(const OrderCompleteOrderItem&) { AddProgress(1); }
};

}  // namespace Rerorod
