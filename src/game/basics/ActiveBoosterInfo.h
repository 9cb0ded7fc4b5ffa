#pragma once

#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// A booster that works in the level being played.
struct ActiveBoosterInfo {
    Rerorod::BoosterType BoosterType = Rerorod::BoosterType::None;
    /// Paid from the player's own boosters, and not a gift.
    bool IsPurchased = false;

    bool operator==(const ActiveBoosterInfo&) const = default;
};

}  // namespace Rerorod
