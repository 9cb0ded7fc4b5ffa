/*
 * Describes the level's finish reasons to the runtime under a dotted type name, in the header's
 * order.
 */
#include "game/basics/enums/LevelFinishReason.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(LevelFinishReason, "Rerorod.Core.Controller.LevelFinishReason", None, LevelWon, LevelLost,
              PlayerLeft, Cheat, PausedOrClosedApp)

}  // namespace Rerorod
