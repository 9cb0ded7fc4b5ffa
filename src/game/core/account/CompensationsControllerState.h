#pragma once

#include <string>
#include <vector>

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct CompensationsControllerState : BaseState {
    int32_t CfgVer() const override { return 0; }

    std::vector<std::string> ReceivedCompensationEntityIds;
};

}  // namespace Rerorod
