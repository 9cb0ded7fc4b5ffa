#include "game/basics/enums/LevelFinishReason.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/analytics/records/AdRecords.h"
#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/analytics/records/LevelRecords.h"
#include "game/core/analytics/records/LiveEventRecords.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/boosters/BoostersController.h"
#include "game/environment/Installation.h"
#include "game/events/LevelEvents.h"
#include "ql/json/JsonValue.h"

/// "name key=value key=value"
static std::string Line(const QL::IAnalyticsEvent& event) {
    std::string line = event.EventName;
    for (const auto& [key, value] : event.EventProperties) line += " " + key + "=" + value.Text;
    return line;
}

TEST_CASE_FIXTURE(Installation, "a level's events tell boosters, round and outcome") {
    Start();
    const LevelId level{{"Rido"}, 0};
    const UsedBoosters boosters = {{BoosterType::CandleLight, {1, 2}}, {BoosterType::LetterClue, {3, 3}}};
    const EventPrestigeInfo round{true, 17, 5};
    const std::vector<RewardItemInfo> rewards = {{"Soft", RewardItemType::Currency, 20, {}},
                                                 {"Prestige", RewardItemType::Currency, 1, {}}};

    CHECK(Line(LevelStartedEvent(level, boosters, RandomBoosterUsage::Applied, round)) ==
          "prestige_level_start random_boost_option=Applied ad_boost_used=True balance_level=17 "
          "prestige_level=5 "
          "boosts_pre_level_used=1 attempt=0");
    CHECK(
        Line(LevelFinishedEvent(level, LevelFinishReason::LevelWon, boosters, {}, round, 2, 1,
                                Runtime::TimeSpan::FromSeconds(61.5), 9, rewards)) ==
        "prestige_level_won attempt=0 boosts_candle_light_used=2 boosts_letter_clue_used=3 "
        "boosts_pre_level_used=1 "
        "boosts_in_level_used=3 boosts_post_level_used=0 boosts_used=4 ad_boost_used=False balance_level=17 "
        "prestige_level=4 duration=61.5 words_count=9 mistakes_count=2 revive_used=1 added_hard=20");
    CHECK(Line(LevelFinishedEvent(level, LevelFinishReason::PlayerLeft, {}, {}, {}, 0, 0, {}, 0, {})) ==
          "level_quit attempt=0 boosts_pre_level_used=0 boosts_in_level_used=0 boosts_post_level_used=0 "
          "boosts_used=0 "
          "ad_boost_used=False reason_quit=PlayerLeft mistakes_count=0 revive_used=0 added_hard=0");

    QL::IAnalyticsEvent totals;
    AnalyticsHelper::LogUsedBoostsToProps(totals.EventProperties,
                                          {{BoosterType::CandleLight, {1, 2}}, {BoosterType::None, {5, 5}}});
    const int32_t price = State().BoostersController->GetSingleBoosterPrice(BoosterType::CandleLight);
    CHECK(
        Line(totals) ==
        Runtime::Format(" boost_candle_light_used=1 boosts_in_hard={0} real_boosts_in_hard={1} boosts_used=1",
                        2 * price, price));
    CHECK(AnalyticsHelper::GetMoneyUpgradesPart(level) == 0);
}

TEST_CASE_FIXTURE(Installation,
                  "rewards of one kind add up, and records that work something out get it right") {
    Start();
    const auto rewards = ConvertRewardInfosToRewardItems({{"Soft", RewardItemType::Currency, 50, {}},
                                                          {"LetterClue", RewardItemType::Booster, 2, {}},
                                                          {"Prestige", RewardItemType::Currency, 20, {}},
                                                          {"LetterClue", RewardItemType::Booster, 2, {}},
                                                          {"", RewardItemType::NoAds, 60, {}},
                                                          {"", RewardItemType::EndlessEnergy, 30, {}}},
                                                         "shop");
    const QL::JsonValue impression =
        QL::JsonValue::Parse(R"({"ad_type":"theirs","revenue":0.02,"test":false})");
    for (const auto& [event, line] : std::vector<std::pair<QL::IAnalyticsEvent, std::string>>{
             {RewardReceivedEvent("shop", rewards),
              "reward_received source=shop progress=0 event_id= added_hard=70 boosts_letter_clue_received=4 "
              "added_lives_endless=30"},
             {BoosterPurchased(BoosterType::BookWorm, 3, 90),
              "purchase_boost spent_hard=90 boosts_in_hard=90 reason=purchase_boost progress=0 event_id= "
              "type=book_worm boosts_book_worm_received=3"},
             {BoosterReceived(BoosterType::BookWorm, 1, "ads"),
              "booster_received booster_type=bookworm count=1 source=ads"},
             {EventLosed("e", "cup", Date, 0.5f),
              "event_losed event_id=e event_type=cup start_date=12/02/2026 12:00:00 closeness=0.5"},
             {RewardedAdWatched(2, impression),
              "ad_rewarded_video ad_type=theirs daily_watch_count=2 revenue=0.02 test=False"},
             {AdRevenueEvent(99), "ad_revenue_99cents"},
             {AdRevenueEvent(250), "ad_revenue_2dollar"},
             {RateDialogEvent(true, Rating::NativeUnknown, RateDialogueTriggerType::MetaPopup, "r"),
              "rate_window type=GP rating=NativeUnknown trigger=MetaPopup rate_id=r"}})
        CHECK(Line(event) == line);
}
