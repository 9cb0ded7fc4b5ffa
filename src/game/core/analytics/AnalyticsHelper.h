#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "libs/analytics/IAnalyticsEvent.h"

namespace Rerorod {

struct LevelId;
struct RewardItem;

/// How often a kind of booster was used in one level.
struct BoosterUseAmount {
    int32_t PurchasedBoostsUsageAmount = 0;
    int32_t AllUsagesAmount = 0;
};
using UsedBoosters = Runtime::OrderedMap<BoosterType, BoosterUseAmount>;

/// The words in which events speak of rewards and boosters.
struct AnalyticsHelper {
    using Properties = QL::AnalyticsProperties;
    using Rewards = std::vector<std::shared_ptr<RewardItem>>;

    // Where rewards come from, and what they are spent on.
    static constexpr const char* RewardSourceShop = "shop";
    static constexpr const char* RewardSourceLevelWin = "level_win";
    static constexpr const char* RewardSourceCheat = "cheat";
    static constexpr const char* RewardSourceLiveOps = "live_ops";
    static constexpr const char* RewardSourceConsolation = "consolation";
    static constexpr const char* RewardSourceLogin = "login";
    static constexpr const char* RewardSourceRoomTask = "room_task";
    static constexpr const char* RewardSourceDailyTask = "daily_task";
    static constexpr const char* RewardSourceDailyReward = "daily_reward";
    static constexpr const char* RewardSourceAds = "ads";
    static constexpr const char* RewardSourcePrestige = "prestige";
    static constexpr const char* RewardSourceLinear = "linear";
    static constexpr const char* RewardSourceEvent = "event";
    static constexpr const char* RewardAdOffer = "ad_offer";
    static constexpr const char* RewardHardOffer = "hard_offer";
    static constexpr const char* RewardFreeOffer = "free_offer";
    static constexpr const char* RewardSinkBoost = "boost";
    static constexpr const char* RewardSinkUpgrade = "upgrade";
    static constexpr const char* RewardSinkDecor = "decor";
    static constexpr const char* RewardSinkEnergy = "energy";
    static constexpr const char* RewardSinkShop = "shop_spend";

    static constexpr const char* AddedBoostStrFormat = "boosts_{0}_received";

    /// "candle_light"; empty for a booster that events do not tell of.
    static std::string BoosterTypeToPropertyName(BoosterType boosterType);
    /// "boost_candle_light_used"
    static std::string UsedBoosterTypeToPropertyName(BoosterType boosterType);
    static std::string GetEpisodeName(const std::string& defaultEpisodeName, int32_t prestigeRound);

    /// Rewards of one kind add up, also to what the properties hold already.
    static void LogRewardToProps(Properties& props, const Rewards& rewardItems);
    static void LogRewardToProps(Properties& props, const RewardItem& item);
    static void IncrementIntProp(Properties& props, const std::string& key, int32_t value);
    static void AddLevelAttemptProperty(Properties& props, const LevelId& levelId);
    /// How far the player is in the running cascade event.
    static void AddCascadeEventProperties(Properties& props);
    /// Adds how often boosters were used, and what they are worth in coins.
    static void LogUsedBoostsToProps(Properties& props, const UsedBoosters& usedBoosters);

    /// The share of the kitchen's upgrade steps that the player has: of those that save time, and of the
    /// others.
    static float GetEfficiencyUpgradesPart(const LevelId& nextLevel);
    static float GetMoneyUpgradesPart(const LevelId& nextLevel);
};

}  // namespace Rerorod
