/*
 * Translates rewards, boosters and upgrade progress into the names and numbers that events carry.
 * A list of rewards is taken item by item: each gets a property name, and its value is added to
 * what the properties already hold. An empty name is the signal to skip, for rewards and for used
 * boosters alike. The functions for attempts, cascade events, booster prices and upgrades read the
 * running game through GameState::Instance(), so they need a game state to exist.
 */
#include "game/core/analytics/AnalyticsHelper.h"

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Numbers.h"

namespace Rerorod {

namespace {

/// Empty for a reward that events do not tell of.
std::string RewardPropertyName(const RewardItem& item) {
    switch (item.RewardItemType()) {
        case RewardItemType::Currency:
            return "added_hard";
        case RewardItemType::Energy:
            return "added_lives";
        case RewardItemType::EndlessEnergy:
            return "added_lives_endless";
        case RewardItemType::CascadeEvent:
            return "cascade_event_points";
        case RewardItemType::Booster: {
            const std::string name = AnalyticsHelper::BoosterTypeToPropertyName(item.BoosterType);
            // The empty name is passed on as it is, because formatting it would give
            // "boosts__received", which the caller would no longer skip. A known one becomes
            // "boosts_candle_light_received".
            return name.empty() ? name : Runtime::Format(AnalyticsHelper::AddedBoostStrFormat, name);
        }
        default:
            return {};
    }
}

// Sums over the upgrades of one kind, so an upgrade with many levels weighs more than a short one.
// With two upgrades of 3 and 5 levels, standing at 2 and 0, the share is 2 / 8 = 0.25.
float GetUpgradesPart(const LevelId& level, bool ofEfficiency) {
    GameState& state = GameState::Instance();
    size_t total = 0;
    int32_t reached = 0;
    for (const UpgradeInfo& upgrade : state.KitchenController->GetUpgradableUpgrades(level)) {
        if (upgrade.IsEfficiencyUpgrade() != ofEfficiency) continue;
        total += upgrade.Levels.size();
        // A negative level counts as 0, so that it cannot take away from what other upgrades have
        // reached.
        reached += std::max(state.UpgradesController->GetUpgradeLevel(upgrade.Name, level), 0);
    }
    // A kitchen with no upgrades of this kind gives 0 instead of dividing by zero.
    return total == 0 ? 0 : static_cast<float>(reached) / static_cast<float>(total);
}

}  // namespace

std::string AnalyticsHelper::BoosterTypeToPropertyName(BoosterType boosterType) {
    switch (boosterType) {
        case BoosterType::CandleLight:
            return "candle_light";
        case BoosterType::AdditionalReward:
            return "additional_reward";
        case BoosterType::BookWorm:
            return "book_worm";
        case BoosterType::ClueBonus:
            return "clue_bonus";
        case BoosterType::LetterClue:
            return "letter_clue";
        default:
            return {};
    }
}

std::string AnalyticsHelper::UsedBoosterTypeToPropertyName(BoosterType boosterType) {
    const std::string name = BoosterTypeToPropertyName(boosterType);
    // Empty stays empty, so that callers can tell it from a real key; "boost__used" would slip
    // through.
    return name.empty() ? name : "boost_" + name + "_used";
}

std::string AnalyticsHelper::GetEpisodeName(const std::string& defaultEpisodeName, int32_t prestigeRound) {
    // The prefix tells that it is a prestige round, not which one: rounds 1 and 5 give the same
    // name.
    return prestigeRound < 1 ? defaultEpisodeName : "Prestige" + defaultEpisodeName;
}

void AnalyticsHelper::LogRewardToProps(Properties& props, const Rewards& rewardItems) {
    for (const auto& item : rewardItems) LogRewardToProps(props, *item);
}

void AnalyticsHelper::LogRewardToProps(Properties& props, const RewardItem& item) {
    if (const std::string key = RewardPropertyName(item); !key.empty())
        IncrementIntProp(props, key, item.Value());
}

void AnalyticsHelper::IncrementIntProp(Properties& props, const std::string& key, int32_t value) {
    // The held value is read back from its text. With "5" held, adding 3 gives 8; a missing value,
    // or one that is not a whole number, counts as 0 and is replaced.
    props.Set(key, Runtime::ParseStrictInteger(props.Get(key).Text).value_or(0) + value);
}

void AnalyticsHelper::AddLevelAttemptProperty(Properties& props, const LevelId& levelId) {
    // An attempt number that the caller has set already is kept.
    if (!props.Contains("attempt"))
        props.Add("attempt", GameState::Instance().ProgressController->GetLevelTryCount(levelId));
}

void AnalyticsHelper::AddCascadeEventProperties(Properties& props) {
    const auto event = GameState::Instance().CascadeEventController->ActiveEventManager();
    // Both properties are written even when no event runs, as 0 and an empty id, and so replace
    // older values.
    props.Set("progress", event ? event->ActiveEventStageIndex() : 0);
    props.Set("event_id", event ? event->ActiveEventId() : "");
}

void AnalyticsHelper::LogUsedBoostsToProps(Properties& props, const UsedBoosters& usedBoosters) {
    int32_t used = 0;
    int32_t worth = 0;
    int32_t paid = 0;
    for (const auto& [type, amount] : usedBoosters) {
        const std::string key = UsedBoosterTypeToPropertyName(type);
        // A booster without a name is left out of the totals too, not just of its own property.
        if (key.empty()) continue;
        if (amount.PurchasedBoostsUsageAmount > 0) props.Set(key, amount.PurchasedBoostsUsageAmount);
        const int32_t price = GameState::Instance().BoostersController->GetSingleBoosterPrice(type);
        // At a price of 10, with 3 uses of which 1 was purchased, this adds 1 to used, 30 to worth
        // and 10 to paid.
        used += amount.PurchasedBoostsUsageAmount;
        worth += price * amount.AllUsagesAmount;
        paid += price * amount.PurchasedBoostsUsageAmount;
    }
    props.Set("boosts_in_hard", worth);
    props.Set("real_boosts_in_hard", paid);
    props.Set("boosts_used", used);
}

float AnalyticsHelper::GetEfficiencyUpgradesPart(const LevelId& nextLevel) {
    return GetUpgradesPart(nextLevel, true);
}

float AnalyticsHelper::GetMoneyUpgradesPart(const LevelId& nextLevel) {
    return GetUpgradesPart(nextLevel, false);
}

}  // namespace Rerorod
