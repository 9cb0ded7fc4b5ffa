/*
 * Lays out how the strength of boosters is written in a config document: the blocks register a
 * name for a struct and tie its fields to the names they have in the document. They nest as the
 * structs do, from BalanceInfo through BoosterParams down to one struct for each booster, with the
 * replay thresholds beside them. No value is computed or checked here. The quoted names are a
 * contract with the documents, so a name changed on one side must change on the other.
 */
#include "game/config/boosters/BalanceInfo.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ClueBonusBoosterInfo, "Rerorod.Core.Config.ClueBonusBoosterInfo") {
    // Several booster types call themselves "root", so this name cannot tell them apart; the names
    // that BoosterParams gives its members do.
    type.config("root");
    type.member("AdditionalCluesMultiplier", &ClueBonusBoosterInfo::AdditionalCluesMultiplier)
        .config("clues_multiplier");
}

DESCRIBE(AdditionalRewardBoosterInfo, "Rerorod.Core.Config.AdditionalRewardBoosterInfo") {
    type.config("root");
    // A whole number, so 20 can be held but 12.5 cannot; the price coefficient of
    // KingsFeastBoosterInfo is a float and takes fractions.
    type.member("LevelRewardPercent", &AdditionalRewardBoosterInfo::LevelRewardPercent)
        .config("level_reward_percent");
}

DESCRIBE(BookWormBoosterInfo, "Rerorod.Core.Config.BookWormBoosterInfo") {
    type.config("root");
    type.member("OpenLettersAmount", &BookWormBoosterInfo::OpenLettersAmount).config("open_letters");
}

DESCRIBE(KingsFeastBoosterInfo, "Rerorod.Core.Config.KingsFeastBoosterInfo") {
    type.config("root");
    type.member("PriceIncreaseCoefficient", &KingsFeastBoosterInfo::PriceIncreaseCoefficient)
        .config("price_increase");
}

DESCRIBE(RoyalLevelBoosterInfo, "Rerorod.Core.Config.RoyalLevelBoosterInfo") {
    type.config("root");
    type.member("TimeSpeedMultiplier", &RoyalLevelBoosterInfo::TimeSpeedMultiplier)
        .config("time_speed_multiplier");
    type.member("ForceEnableTips", &RoyalLevelBoosterInfo::ForceEnableTips).config("force_enable_tips");
    type.member("TipsMultiplier", &RoyalLevelBoosterInfo::TipsMultiplier).config("tips_multiplier");
}

DESCRIBE(PositiveFreezeBoosterInfo, "Rerorod.Core.Config.PositiveFreezeBoosterInfo") {
    // BalanceInfo has this name too. What marks the freeze booster within the parameters is
    // "positive_freeze", set in BoosterParams.
    type.config("balance");
    type.member("FreezeLevelTime", &PositiveFreezeBoosterInfo::FreezeLevelTime)
        .config("freeze_level_time", {.format = "cmplx"});
}

DESCRIBE(AdditionalVisitorsBoosterInfo, "Rerorod.Core.Config.AdditionalVisitorsBoosterInfo") {
    type.config("additional_visitors");
    // What money buys and what an ad gives are separate numbers. Nothing here ties one to the
    // other, so either can be tuned alone.
    type.member("VisitorsForMoney", &AdditionalVisitorsBoosterInfo::VisitorsForMoney)
        .config("visitors_for_money_booster");
    type.member("VisitorsForAd", &AdditionalVisitorsBoosterInfo::VisitorsForAd)
        .config("visitors_for_ad_booster");
}

DESCRIBE(AdditionalTimeBoosterInfo, "Rerorod.Core.Config.AdditionalTimeBoosterInfo") {
    type.config("additional_time");
    // The three durations share one format, so they have to be written alike in the document.
    type.member("TimeForMoney", &AdditionalTimeBoosterInfo::TimeForMoney)
        .config("time_for_money_booster", {.format = "cmplx"});
    type.member("TimeForAd", &AdditionalTimeBoosterInfo::TimeForAd)
        .config("time_for_ad_booster", {.format = "cmplx"});
    type.member("VisitorFreezeDuration", &AdditionalTimeBoosterInfo::VisitorFreezeDuration)
        .config("visitor_freeze_time", {.format = "cmplx"});
}

// Gathers the boosters under one element. A new booster needs a struct, a block of its own and a
// line here; without the line the document has no name by which to reach its values.
DESCRIBE(BoosterParams, "Rerorod.Core.Config.BoosterParams") {
    type.config("boosters_params");
    type.member("KingsFeast", &BoosterParams::KingsFeast).config("kings_feast");
    type.member("RoyalLevel", &BoosterParams::RoyalLevel).config("royal_level");
    type.member("PositiveFreeze", &BoosterParams::PositiveFreeze).config("positive_freeze");
    type.member("AdditionalVisitorsBoosterInfo", &BoosterParams::AdditionalVisitorsBoosterInfo)
        .config("additional_visitors");
    type.member("AdditionalTimeBoosterInfo", &BoosterParams::AdditionalTimeBoosterInfo)
        .config("additional_time");
    type.member("ClueBonus", &BoosterParams::ClueBonus).config("clue_bonus");
    type.member("AdditionalReward", &BoosterParams::AdditionalReward).config("additional_reward");
    type.member("BookWorm", &BoosterParams::BookWorm).config("book_worm");
}

DESCRIBE(ReplayBoosterRecommendationInfo, "Rerorod.Core.Config.ReplayBoosterRecommendationInfo") {
    type.config("replay_booster_recommendation");
    // The two thresholds are independent. With 3 here and 5 for the ad, the window is due from 3
    // attempts on and the ad booster only from 5.
    type.member("ShowRecommendationWindowMinAttempts",
                &ReplayBoosterRecommendationInfo::ShowRecommendationWindowMinAttempts)
        .config("min_level_attempts_to_show_window");
    type.member("ShowAdBoosterMinAttempts", &ReplayBoosterRecommendationInfo::ShowAdBoosterMinAttempts)
        .config("min_level_attempts_to_show_recommendation_ad_placement");
}

DESCRIBE(BalanceInfo, "Rerorod.Core.Config.BalanceInfo") {
    type.config("balance");
    type.member("ReplayBoosterRecommendationInfo", &BalanceInfo::ReplayBoosterRecommendationInfo)
        .config("replay_booster_recommendation");
    type.member("BoosterParams", &BalanceInfo::BoosterParams).config("boosters_params");
}

}  // namespace Rerorod
