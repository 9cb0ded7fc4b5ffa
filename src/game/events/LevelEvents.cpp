/*
 * Describes both level enums to the runtime, with their values in declared order.
 */
#include "game/events/LevelEvents.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(RandomBoosterUsage, "Rerorod.Events.RandomBoosterUsage", Unknown, No, Skipped, Applied)
DESCRIBE_ENUM(LevelLoseReason, "Rerorod.Events.LevelLoseReason", Visitors, Time)

}  // namespace Rerorod
