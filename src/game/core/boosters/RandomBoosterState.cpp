/*
 * Describes the random booster state, its base and its one list, to the runtime.
 */
#include "game/core/boosters/RandomBoosterState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RandomBoosterState, "Rerorod.Core.Controller.RandomBoosterState") {
    type.base<BaseState>();
    type.member("SelectedAdPreLevelBoosts", &RandomBoosterState::SelectedAdPreLevelBoosts);
}

}  // namespace Rerorod
