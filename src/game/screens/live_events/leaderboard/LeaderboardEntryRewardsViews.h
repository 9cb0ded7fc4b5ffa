#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Rerorod {

class CascadeEventRewardView;
class LeaderboardRewardItemIcon;
struct RewardItemInfo;

/// What a place earns, as its row shows it.
class BaseLeaderboardEntryRewardsView : public Engine::Component {
public:
    /// Null when it earns nothing.
    virtual void Init(const std::vector<RewardItemInfo>* rewards) = 0;
};

/// An icon for each thing.
class LeaderboardEntryRewardsView : public BaseLeaderboardEntryRewardsView {
public:
    /// All icons below this object, when left out.
    std::vector<Engine::Ref<LeaderboardRewardItemIcon>> RewardItemIcons;

    void Init(const std::vector<RewardItemInfo>* rewards) override;
    void Validate() override;
};

/// An icon for each kind of things.
class ComboLeaderboardEntryRewardsView : public BaseLeaderboardEntryRewardsView {
public:
    std::vector<Engine::Ref<CascadeEventRewardView>> RewardItemIcons;

    void Init(const std::vector<RewardItemInfo>* rewards) override;
};

}  // namespace Rerorod
