#pragma once

#include "game/basics/enums/LevelEnums.h"

namespace Rerorod {

struct OrderCompleteOrderItem;

/// What the displays ask of the rules of a running kitchen level. A manager offers it; levels of words have
/// none.
class IKitchenGoal {
public:
    virtual ~IKitchenGoal() = default;

    virtual LevelTarget TargetType() const = 0;
    virtual int32_t Target() const = 0;
    virtual int32_t Progress() const = 0;
    virtual bool HasTimeLimit() const = 0;
    /// Fires LevelTypeProgress for each limit.
    virtual void UpdateTypeProgress() = 0;
    /// What the served foods pay.
    virtual int32_t MoneyFor(const OrderCompleteOrderItem& served) const = 0;
};

}  // namespace Rerorod
