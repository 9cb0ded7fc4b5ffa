#pragma once

#include <string>
#include <vector>

#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct ComboStepInfo {
    int32_t Money = 0;
};

/// What serving several guests in quick succession earns.
struct ComboInfo {
    QL::TimeDelta Cooldown;
    QL::TimeDelta RoyalCooldown;  // in royal levels
    std::vector<ComboStepInfo> ComboSteps;
};

struct EpisodeUnlock {
    int32_t UnlocksAfter = 0;
    std::vector<std::string> Episodes;
};

/// After how many levels which kitchens open.
struct EpisodeUnlockInfo {
    std::vector<EpisodeUnlock> Unlocks;
};

}  // namespace Rerorod
