#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardPackInfo.h"

namespace QL {
struct CascadeEventRootInfo;
}

namespace Rerorod {

/// The events in which the player collects letters, and the reward packs that their stages name.
struct CascadeEventConfig : BaseConfig {
    std::shared_ptr<const QL::CascadeEventRootInfo> CascadeEventEventRootInfo;
    std::vector<RewardPackInfo> RewardInfos;

    void OnAfterParsing();
    /// Null when there is none of that name.
    const RewardPackInfo* FindRewardPackWithName(std::string_view packName) const;
};

struct CascadeEventPatternStageInfo {
    std::string Letter;
};

/// Which letter earns items in each stage of an event.
struct CascadeEventPatternInfo {
    std::string Id;
    std::vector<CascadeEventPatternStageInfo> StageInfos;
};

struct CascadeEventPatternRootInfo {
    std::vector<CascadeEventPatternInfo> PatternInfos;
};

struct CascadeEventPatternConfig : BaseConfig {
    Rerorod::CascadeEventPatternRootInfo CascadeEventPatternRootInfo;
};

}  // namespace Rerorod
