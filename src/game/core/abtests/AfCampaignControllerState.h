#pragma once

#include <optional>
#include <string>

#include "game/core/state/BaseState.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct AfCampaignControllerState : BaseState {
    int32_t AfCampaignSetLevelIndex = 0;
    std::optional<std::string> PayerSetRestaurantName;  // of the first payment
    bool PayerMovedFromStartRestaurant = false;
    std::optional<std::string> AbTestConfigVariant;
    std::optional<Runtime::OrderedMap<std::string, std::string>> UaInfo;  // as the attribution gave it
};

}  // namespace Rerorod
