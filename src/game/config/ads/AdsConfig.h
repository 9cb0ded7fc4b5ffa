#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/PurchaseEnums.h"
#include "game/config/BaseConfig.h"
#include "game/config/ConditionalValue.h"
#include "game/config/CountryInfo.h"
#include "game/config/rewards/RewardPools.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// When a rewarded video gives way to an interstitial, which may earn more.
struct AdSwapInfo {
    bool SavePriceBetweenSession = false;
    int32_t MaxShowCountUntilSwap = 0;
    float MinPriceDifference = 0;
    int32_t FirstInterstitialSwapMaxLevel = 0;
};

struct AdBehaviorInfo {
    Rerorod::AdSwapInfo AdSwapInfo;
};

struct LevelStartInterstitialParamsInfo {
    bool ShouldShowOnAndroid = false;
};

/// The number of rewarded videos a day, wherever they are offered; 0 allows none.
struct DailyLimitAdRewardParamsInfo {
    int32_t Value = 0;
};

struct PlacementsParamsInfo {
    LevelStartInterstitialParamsInfo LevelStartInterParams;
    DailyLimitAdRewardParamsInfo DailyLimitAdRewardParams;
};

/// Limits that several placements share.
struct PlacementGroupInfo {
    std::string GroupId;
    QL::TimeDelta TimeDelay;
    int32_t GroupLimit = 0;
    int32_t LevelDelay = 0;
};

struct AdBreakParamsInfo {
    QL::TimeDelta Delay;
};

struct AdIntervalInfo {
    QL::TimeDelta Time;
};

struct CampaignInfo {
    /// Acquisition campaigns, separated by commas, whose players see the ad; empty for all players.
    std::string Name;
};

/// A place in the game where an ad may be shown, and the rules for it. A rule that is not set lets every
/// player pass.
struct PlacementInfo {
    std::string Name;
    bool Enabled = false;
    int32_t DailyLimit = 0;
    QL::TimeDelta MinInterval;
    AdType Type = AdType::RewardedVideo;
    bool ShowForPayers = false;
    std::string RawCountryData;
    bool SkipNextInterstitial = false;
    int32_t LevelsPerImpression = 0;
    AdBreakParamsInfo AdBreakParams;
    std::optional<ConditionalValue> ProgressLevel;
    std::optional<ConditionalValue> EnergyAmount;
    std::optional<ConditionalValue> DaysSinceLastPlayed;
    std::optional<ConditionalValue> HoursSinceFirstLaunch;
    /// The money that the player has spent.
    std::optional<ConditionalValue> PlayerBookings;
    std::optional<ConditionalValue> MinutesSinceLastAdReward;
    std::optional<ConditionalValue> LevelsSinceLastAdReward;
    std::optional<ConditionalValue> EcpmRewarded;
    std::optional<ConditionalValue> EcpmInterstitial;
    CampaignInfo Campaign;
    std::vector<AdIntervalInfo> Intervals;
    /// For the day's first view, the second, and so on; the last one serves all that follow.
    std::vector<MultipleRewardPool> Rewards;
    bool SkipFirstLevelToday = false;
    QL::TimeDelta CycleTime;
    std::string VisualId;
    int32_t MinProgressCurrentLevel = 0;
    int32_t MaxProgressCurrentLevel = 0;
    int32_t LimitPerAttemptLevel = 0;
    std::string GroupId;
    QL::TimeDelta MinTimeSinceStartLevel;

    Rerorod::CountryInfo CountryInfo;

    void OnAfterParsing();
    /// The least time before the next view. The index is that of the day's last view; below 0 there was none.
    QL::TimeDelta GetInterval(int32_t index) const;
};

/// Where, when and to whom the game shows ads.
struct AdsConfig : BaseConfig {
    AdBehaviorInfo AdBehavior;
    PlacementsParamsInfo PlacementsParams;
    std::vector<PlacementGroupInfo> PlacementGroups;
    std::vector<PlacementInfo> Placements;
};

}  // namespace Rerorod
