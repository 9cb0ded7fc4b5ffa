/*
 * Describes the ads document and finishes its placements after reading. The root joins the general
 * behavior, the parameters of certain placements, the groups and the placements themselves. Once a
 * placement's members are filled, OnAfterParsing turns its country text into a CountryInfo and may
 * switch the placement off, so neither its countries nor its enabled flag is final before that
 * call. GetInterval then picks a time from the placement's own list or falls back to its single
 * minimum.
 */
#include "game/config/ads/AdsConfig.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "ql/core/Collections.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(AdSwapInfo, "Rerorod.KelvaroConfigs.Config.Main.AdSwapInfo") {
    type.config("interstitial_instead_of_reward");
    type.member("SavePriceBetweenSession", &AdSwapInfo::SavePriceBetweenSession)
        .config("save_price_between_session");
    type.member("MaxShowCountUntilSwap", &AdSwapInfo::MaxShowCountUntilSwap)
        .config("max_show_count_until_swap");
    type.member("MinPriceDifference", &AdSwapInfo::MinPriceDifference).config("min_price_diff");
    type.member("FirstInterstitialSwapMaxLevel", &AdSwapInfo::FirstInterstitialSwapMaxLevel)
        .config("first_interstitial_swap_max_level");
}

DESCRIBE(AdBehaviorInfo, "Rerorod.KelvaroConfigs.Config.Main.AdBehaviorInfo") {
    type.config("behavior");
    // The name is given twice, here for the member and above for the record's class; keep both
    // alike when it changes.
    type.member("AdSwapInfo", &AdBehaviorInfo::AdSwapInfo).config("interstitial_instead_of_reward");
}

DESCRIBE(LevelStartInterstitialParamsInfo,
         "Rerorod.KelvaroConfigs.Config.Main.LevelStartInterstitialParamsInfo") {
    type.config("level_start_inter");
    type.member("ShouldShowOnAndroid", &LevelStartInterstitialParamsInfo::ShouldShowOnAndroid)
        .config("should_show_android");
}

DESCRIBE(DailyLimitAdRewardParamsInfo, "Rerorod.KelvaroConfigs.Config.Main.DailyLimitAdRewardParamsInfo") {
    type.config("daily_limit_ad_reward");
    type.member("Value", &DailyLimitAdRewardParamsInfo::Value).config("value");
}

DESCRIBE(PlacementsParamsInfo, "Rerorod.KelvaroConfigs.Config.Main.PlacementsParamsInfo") {
    type.config("placements_params");
    type.member("LevelStartInterParams", &PlacementsParamsInfo::LevelStartInterParams)
        .config("level_start_inter");
    type.member("DailyLimitAdRewardParams", &PlacementsParamsInfo::DailyLimitAdRewardParams)
        .config("daily_limit_ad_reward");
}

DESCRIBE(PlacementGroupInfo, "Rerorod.KelvaroConfigs.Config.Main.PlacementGroupInfo") {
    type.config("group");
    type.member("GroupId", &PlacementGroupInfo::GroupId).config("id");
    // The time spans that are given a format in this document all use "cmplx", so a new one needs
    // it too if documents are to write them alike.
    type.member("TimeDelay", &PlacementGroupInfo::TimeDelay).config("time_delay", {.format = "cmplx"});
    type.member("GroupLimit", &PlacementGroupInfo::GroupLimit).config("group_limit");
    type.member("LevelDelay", &PlacementGroupInfo::LevelDelay).config("level_delay");
}

DESCRIBE(AdBreakParamsInfo, "Rerorod.KelvaroConfigs.Config.Main.AdBreakParamsInfo") {
    type.config("ad_break");
    type.member("Delay", &AdBreakParamsInfo::Delay).config("delay", {.format = "cmplx"});
}

DESCRIBE(AdIntervalInfo, "Rerorod.KelvaroConfigs.Config.Main.AdIntervalInfo") {
    type.config("interval");
    // An entry has no index of its own: its place in the list is what GetInterval goes by, so the
    // order in the document matters.
    type.member("Time", &AdIntervalInfo::Time)
        .config("time", {.format = "cmplx", .mode = AlwaysUseDefaultValue});
}

DESCRIBE(CampaignInfo, "Rerorod.KelvaroConfigs.Config.Main.CampaignInfo") {
    type.config("ua_campaign");
    type.member("Name", &CampaignInfo::Name).config("name");
}

DESCRIBE(PlacementInfo, "Rerorod.KelvaroConfigs.Config.Main.PlacementInfo") {
    type.config("placement");
    type.member("Name", &PlacementInfo::Name).config("name");
    type.member("Enabled", &PlacementInfo::Enabled).config("enabled");
    type.member("DailyLimit", &PlacementInfo::DailyLimit).config("daily_limit");
    // GetInterval uses this when the placement lists no intervals; with a list, it plays no part
    // there.
    type.member("MinInterval", &PlacementInfo::MinInterval)
        .config("min_interval", {.format = "cmplx", .mode = TrySkipDefaultValue});
    type.member("Type", &PlacementInfo::Type).config("type");
    type.member("ShowForPayers", &PlacementInfo::ShowForPayers)
        .config("show_for_payer", {.mode = TrySkipDefaultValue});
    // Holds the text as the document gives it; OnAfterParsing splits it into the codes that are
    // compared.
    type.member("RawCountryData", &PlacementInfo::RawCountryData).config("country");
    type.member("SkipNextInterstitial", &PlacementInfo::SkipNextInterstitial)
        .config("skip_next_interstitial", {.mode = TrySkipDefaultValue});
    type.member("LevelsPerImpression", &PlacementInfo::LevelsPerImpression)
        .config("levels_per_impression", {.mode = TrySkipDefaultValue});
    type.member("AdBreakParams", &PlacementInfo::AdBreakParams).config("ad_break");
    type.member("ProgressLevel", &PlacementInfo::ProgressLevel).config("progress_level");
    type.member("EnergyAmount", &PlacementInfo::EnergyAmount).config("energy_amount");
    type.member("DaysSinceLastPlayed", &PlacementInfo::DaysSinceLastPlayed).config("days_since_last_played");
    type.member("HoursSinceFirstLaunch", &PlacementInfo::HoursSinceFirstLaunch)
        .config("hours_since_first_launch");
    type.member("PlayerBookings", &PlacementInfo::PlayerBookings).config("player_bookings");
    type.member("MinutesSinceLastAdReward", &PlacementInfo::MinutesSinceLastAdReward)
        .config("minutes_since_last_ad_reward");
    type.member("LevelsSinceLastAdReward", &PlacementInfo::LevelsSinceLastAdReward)
        .config("levels_since_last_ad_reward");
    type.member("EcpmRewarded", &PlacementInfo::EcpmRewarded).config("ecpm_rewarded");
    type.member("EcpmInterstitial", &PlacementInfo::EcpmInterstitial).config("ecpm_interstitial");
    type.member("Campaign", &PlacementInfo::Campaign).config("ua_campaign");
    type.member("Intervals", &PlacementInfo::Intervals)
        .config("interval", {.parent = "intervals", .mode = TrySkipDefaultValue});
    type.member("Rewards", &PlacementInfo::Rewards)
        .config("pool", {.parent = "rewards", .mode = TrySkipDefaultValue});
    type.member("SkipFirstLevelToday", &PlacementInfo::SkipFirstLevelToday)
        .config("skip_first_level_today", {.mode = TrySkipDefaultValue});
    // Called "speed" in documents, yet it is a length of time and not a rate.
    type.member("CycleTime", &PlacementInfo::CycleTime)
        .config("speed", {.format = "cmplx", .mode = TrySkipDefaultValue});
    type.member("VisualId", &PlacementInfo::VisualId).config("visual");
    type.member("MinProgressCurrentLevel", &PlacementInfo::MinProgressCurrentLevel)
        .config("min_progress_current_level", {.mode = TrySkipDefaultValue});
    type.member("MaxProgressCurrentLevel", &PlacementInfo::MaxProgressCurrentLevel)
        .config("max_progress_current_level", {.mode = TrySkipDefaultValue});
    type.member("LimitPerAttemptLevel", &PlacementInfo::LimitPerAttemptLevel)
        .config("limit_per_attempt_level", {.mode = TrySkipDefaultValue});
    type.member("GroupId", &PlacementInfo::GroupId).config("group_id");
    type.member("MinTimeSinceStartLevel", &PlacementInfo::MinTimeSinceStartLevel)
        .config("min_time_since_start_level", {.format = "cmplx", .mode = TrySkipDefaultValue});
}

DESCRIBE(AdsConfig, "Rerorod.KelvaroConfigs.Config.Main.AdsConfig") {
    type.config("root");
    // The parts are named as the document has them: "behavior" and "placements_params" are
    // members' own names, while "placements" is the parent around a list. The parent "groups" is
    // not among them, so it is not demanded. A change to one of these names below must be made
    // here as well.
    type.note(QL::RequiredParts{{"behavior", "placements_params", "placements"}});
    type.member("AdBehavior", &AdsConfig::AdBehavior).config("behavior");
    type.member("PlacementsParams", &AdsConfig::PlacementsParams).config("placements_params");
    type.member("PlacementGroups", &AdsConfig::PlacementGroups).config("group", {.parent = "groups"});
    type.member("Placements", &AdsConfig::Placements).config("placement", {.parent = "placements"});
}

// Needs the members to be filled already, as it reads the country text, the name, the flag and the
// cycle time. Running it again does no harm: the countries are rebuilt from the text, and a
// placement that is already off is not reported a second time.
void PlacementInfo::OnAfterParsing() {
    // The type needs its namespace here because the member of the same name hides it. For "US,GB"
    // the result allows two countries, for an empty text all.
    CountryInfo = Rerorod::CountryInfo(RawCountryData);
    // A wheel that does not turn would always pay the most.
    if (Enabled && Name == "multiplication_reward" && CycleTime <= QL::TimeDelta::Zero()) {
        // The fault is logged and not thrown, so the other placements of the document stay usable.
        QL::Log::TraceErrorFormat(RerorodLogTag::Ads,
                                  "Placement {0} is switched off: its speed must be more than 0", Name);
        Enabled = false;
    }
}

// With intervals of 1, 5 and 10 minutes, index 1 gives 5 minutes and index 7 is clamped to the
// last, 10. With none listed, both give MinInterval.
QL::TimeDelta PlacementInfo::GetInterval(int32_t index) const {
    // Has to come before the clamping, which would turn -1 into the first interval; a negative
    // index gives a default span instead.
    if (index < 0) return {};
    return Intervals.empty() ? MinInterval : QL::FindByClampIndex(Intervals, index).Time;
}

}  // namespace Rerorod
