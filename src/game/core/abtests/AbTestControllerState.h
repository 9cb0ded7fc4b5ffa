#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/state/BaseState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct AbTestControllerState : BaseState {
    std::optional<std::string> AfCampaignTestConfigVariant;
    Runtime::OrderedMap<std::string, std::string> ActiveTests;  // the player's group, by test name
    std::vector<std::string> Groups;
    /// Set while the player's groups have no say about the document of tests: they sent the player to and
    /// fro.
    std::optional<bool> IsDocumentFixed;
};

}  // namespace Rerorod
