/*
 * Builds the events for the start and the end of a level from what the level reports about itself.
 * The helpers in the unnamed namespace pick the event name, count booster uses and coins, and mark
 * prestige levels; the two constructors put the results together. Some properties are left out
 * when they have nothing to tell, so a missing key carries meaning.
 */
#include "game/core/analytics/records/LevelRecords.h"

#include "game/basics/enums/BoosterCategory.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardItemInfoUtils.h"
#include "game/events/LevelEvents.h"

namespace Rerorod {

namespace {

// Gives the event its name, so each result here is a name that reports depend on. A reason without
// its own case falls to the default and still yields a usable string.
const char* FinishName(LevelFinishReason reason) {
    switch (reason) {
        case LevelFinishReason::LevelWon:
            return "level_won";
        case LevelFinishReason::LevelLost:
            return "level_losed";
        case LevelFinishReason::PlayerLeft:
            return "level_quit";
        case LevelFinishReason::Cheat:
            return "level_won_cheat";
        case LevelFinishReason::PausedOrClosedApp:
            return "level_suspended";
        default:
            return "level_finish_unknown";
    }
}

// Sums only the purchased uses of the boosters in one category. With 2 purchased uses of one type
// and 1 of another in the same category it returns 3; with no match it returns 0.
int32_t PurchasedUses(const UsedBoosters& usedBoosters, const std::string& category) {
    int32_t uses = 0;
    for (const auto& [type, amount] : usedBoosters) {
        if (BoosterTypeExtensions::GetBoosterCategoryName(type) == category)
            uses += amount.PurchasedBoostsUsageAmount;
    }
    return uses;
}

// The two loops count different things: the first reports a booster's uses of any kind, the second
// only purchased ones. A booster used 5 times, 2 of them purchased, gives 5 under its own key and
// adds 2 to its category.
void AddBoosterUses(QL::AnalyticsProperties& properties, const UsedBoosters& usedBoosters) {
    for (const auto& [type, amount] : usedBoosters)
        properties.Set("boosts_" + AnalyticsHelper::BoosterTypeToPropertyName(type) + "_used",
                       amount.AllUsagesAmount);
    // The total is built from the category sums, so a booster whose category is not in
    // AllCategories is missing from it.
    int32_t total = 0;
    for (const std::string& category : BoosterTypeExtensions::AllCategories) {
        const int32_t uses = PurchasedUses(usedBoosters, category);
        properties.Set("boosts_" + category + "_used", uses);
        total += uses;
    }
    properties.Set("boosts_used", total);
}

// Changes the event in place: "level_start" becomes "prestige_level_start". Call it once per
// event, since a second call would add the prefix again.
void MarkAsPrestige(QL::IAnalyticsEvent& event, int32_t balanceLevel, int32_t prestigeLevel) {
    event.EventName = "prestige_" + event.EventName;
    event.Add({{"balance_level", balanceLevel}, {"prestige_level", prestigeLevel}});
}

// Rewards of other kinds are skipped, so an empty list and a list without soft currency both give
// 0.
int32_t CoinsIn(const std::vector<RewardItemInfo>& rewards) {
    int32_t coins = 0;
    for (const RewardItemInfo& reward : rewards) {
        if (RewardItemInfoUtils::IsSoftCurrencyInfo(reward)) coins += reward.Value;
    }
    return coins;
}

}  // namespace

LevelStartedEvent::LevelStartedEvent(const LevelId& levelId, const UsedBoosters& usedBoosters,
                                     RandomBoosterUsage randomBoosterUsage,
                                     const EventPrestigeInfo& eventPrestigeInfo)
    : IAnalyticsEvent{"level_start",
                      {{"random_boost_option", randomBoosterUsage},
                       {"ad_boost_used", randomBoosterUsage == RandomBoosterUsage::Applied}}} {
    if (eventPrestigeInfo.IsPrestige)
        MarkAsPrestige(*this, eventPrestigeInfo.BalanceLevel, eventPrestigeInfo.PrestigeLevel);
    // Free uses don't count here, because PurchasedUses reads only the purchased amount.
    EventProperties.Set("boosts_pre_level_used",
                        PurchasedUses(usedBoosters, BoosterTypeExtensions::PreLevelBoosterCategory));
    AnalyticsHelper::AddLevelAttemptProperty(EventProperties, levelId);
}

// The base gets only a name, and the body fills in the properties. On a prestige level the number
// is lowered by one if IsWin holds for the reason, so a PrestigeLevel of 5 after a win is reported
// as 4, and as 5 after a loss.
LevelFinishedEvent::LevelFinishedEvent(const LevelId& levelId, LevelFinishReason levelFinishReason,
                                       const UsedBoosters& usedBoosters,
                                       RandomBoosterUsage randomBoosterUsage,
                                       const EventPrestigeInfo& eventPrestigeInfo, int32_t mistakesCount,
                                       int32_t revivesCount, Runtime::TimeSpan levelTime,
                                       int32_t ridoAttempts, const std::vector<RewardItemInfo>& levelRewards)
    : IAnalyticsEvent{FinishName(levelFinishReason)} {
    AnalyticsHelper::AddLevelAttemptProperty(EventProperties, levelId);
    AddBoosterUses(EventProperties, usedBoosters);
    EventProperties.Set("ad_boost_used", randomBoosterUsage == RandomBoosterUsage::Applied);
    // The test names the two plain endings, so a cheat win also carries "reason_quit", as do
    // leaving and suspending.
    if (levelFinishReason != LevelFinishReason::LevelWon && levelFinishReason != LevelFinishReason::LevelLost)
        EventProperties.Set("reason_quit", levelFinishReason);
    // A win has moved the round on already.
    if (eventPrestigeInfo.IsPrestige)
        MarkAsPrestige(*this, eventPrestigeInfo.BalanceLevel,
                       eventPrestigeInfo.PrestigeLevel - IsWin(levelFinishReason));
    // A zero time means no duration property at all, not a duration of 0.
    if (levelTime != Runtime::TimeSpan::Zero()) EventProperties.Set("duration", levelTime.TotalSeconds());
    // Left out unless positive, whereas the mistakes and revives below are sent even when they are
    // 0.
    if (ridoAttempts > 0) EventProperties.Set("words_count", ridoAttempts);
    Add({{"mistakes_count", mistakesCount},
         {"revive_used", revivesCount},
         {"added_hard", CoinsIn(levelRewards)}});
}

}  // namespace Rerorod
