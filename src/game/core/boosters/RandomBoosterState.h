#pragma once

#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/BaseState.h"

namespace Rerorod {

struct RandomBoosterState : BaseState {
    std::vector<BoosterType> SelectedAdPreLevelBoosts;  // in the order in which they were earned
};

}  // namespace Rerorod
