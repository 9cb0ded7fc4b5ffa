/*
 * Pins down the JSON text of the saved records, so that existing saves stay readable, and checks
 * what the records compute from their contents. Most records pass through Reload, which writes
 * them, reads them back and compares the two texts; the tests then work with the copy that was
 * read, as the game does after a start. A table holds the expected text of each new record. The
 * last two tests do without JSON: one merges settings in which some values are not set, the other
 * checks the limits on showing ads.
 */
#include <doctest/doctest.h>

#include <limits>

#include "game/basics/ids/LevelIdJson.h"
#include "game/core/abtests/AbTestControllerState.h"
#include "game/core/abtests/AfCampaignControllerState.h"
#include "game/core/account/CloudControllerState.h"
#include "game/core/account/CompensationsControllerState.h"
#include "game/core/account/PlayerInfoState.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/analytics/AnalyticsControllerState.h"
#include "game/core/boosters/BoostersControllerState.h"
#include "game/core/boosters/RandomBoosterState.h"
#include "game/core/environment/GeoInformationControllerState.h"
#include "game/core/environment/RateDialogControllerState.h"
#include "game/core/environment/SessionControllerState.h"
#include "game/core/levels/LevelFontControllerState.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/live_events/CascadeEventControllerState.h"
#include "game/core/live_events/CrossPromoControllerState.h"
#include "game/core/live_events/PrestigeLeaderboardState.h"
#include "game/core/live_events/TournamentControllerState.h"
#include "game/core/lives/EnergyControllerState.h"
#include "game/core/localization/LocaleControllerState.h"
#include "game/core/notifications/NotificationsControllerState.h"
#include "game/core/rewards/CurrencyControllerState.h"
#include "game/core/rewards/RewardsControllerState.h"
#include "game/core/rewards/UpgradesControllerState.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/sound/SoundControllerState.h"
#include "game/core/sound/VibrationControllerState.h"
#include "game/core/state/ObjectMerger.h"
#include "game/core/state/TimeControllerState.h"
#include "game/core/tutorials/TutorialsControllerState.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

// Built on the first call and shared from then on, so that expected and reloaded texts come from
// the same converters.
const QL::ObjectJsonSerializer& Json() {
    static const QL::ObjectJsonSerializer json({.Converters = LevelIdConverters()});
    return json;
}

/// As saves hold it, and read back from there.
template <class T>
T Reload(const T& record) {
    // Compares texts rather than records, so T needs no equality operator. Members that are not
    // written go unnoticed here and come back with their defaults, so a caller that needs derived
    // values must have them worked out again.
    const std::string text = Json().ToJson(record);
    const T loaded = Json().ToObject<T>(text);
    CHECK(Json().ToJson(loaded) == text);
    return loaded;
}

// The text of a default DateTime. It is a macro because the compiler joins neighbouring string
// literals, which lets it stand in the middle of the raw strings below.
#define NO_TIME "\"0001-01-01T00:00:00Z\""
// Has no comma at either end; the rows that use it supply their own.
#define NO_TOURNAMENT                                                                                 \
    R"("TournamentState":{"CurrentPlayerScore":0,"BotsState":{"Bots":[]},"LastPlayingTime":)" NO_TIME \
    R"(,"LastPlaces":[]})"

// Class is the part of the type's name behind the common prefix. Members is the inside of the JSON
// object without braces and "$type". The whole text is compared, so the order of members counts as
// much as their values.
struct Form {
    const char* Class;
    const char* Members;
};

/// What a new player's records look like. Saves of all clients since the first have these members.
const Form forms[] = {
    {"State.TimeControllerState",
     R"("TimeCheatOffset":0,"LastTime":)" NO_TIME R"(,"LastLoginTime":)" NO_TIME R"(,"cfg_ver":0)"},
    {"SessionControllerState",
     R"("CurrentSessionId":0,"CurrentSessionStartTime":)" NO_TIME R"(,"PreviousSessionStartTime":)" NO_TIME
     R"(,"InstallDate":)" NO_TIME R"(,"cfg_ver":0)"},
    {"AfCampaignControllerState",
     R"("AfCampaignSetLevelIndex":0,"PayerMovedFromStartRestaurant":false,"cfg_ver":0)"},
    {"State.ProgressControllerState",
     R"("cfg_ver":1,"CurrentLevelIndex":0,"PrestigeState":{"Episodes":{},"IsPrestigeRunning":false,)"
     R"("TotalPrestigeLevelsCompleted":0,"CurrentPrestigeRoundLevelIndex":0,"PrestigeRoundIndex":0,)"
     R"("cfg_ver":0},"Episodes":{},"HasNewEpisodeToken":false,"LevelTryAttempts":0,)"
     R"("LastLevelTryAttempts":0,"LastLoseReason":"Unknown","LinearContentLockEndTime":)" NO_TIME
     R"(,"CanSkipNextLock":false,"UnfinishedLevels":{},"ActiveEpisodesState":{})"},
    {"State.AbTestControllerState", R"("ActiveTests":{},"Groups":[],"cfg_ver":0)"},
    {"State.LocaleControllerState", R"("CurrentLocale":"Unknown","cfg_ver":0)"},
    {"State.CurrencyControllerState", R"("Currencies":{},"cfg_ver":1,"IsMigrated050":false)"},
    {"State.RewardsControllerState",
     R"("PendingRewards":[],"PurchasesRewards":[],"BrainCloudCompensationRewards":[],)"
     R"("LiveEventRewards":[],"cfg_ver":0)"},
    {"State.TutorialsControllerState", R"("Enabled":true,"RestaurantStatesByName":{},"cfg_ver":0)"},
    {"State.BoostersControllerState",
     R"("cfg_ver":1,"PreLevelTutorialBoosters":[],"BoostersPartsAmount":{},"EndlessBoostersState":{},)"
     R"("UnlockedBoosters":[],"UsedPostLevelBoosters":0,"TotalSpentForBooster":0)"},
    {"State.EnergyControllerState",
     R"("FirstDelivery":false,"EnergyAmount":0,"RestoredLivesInRow":0,"DeliveryTime":)" NO_TIME
     R"(,"EndlessEnergyTime":)" NO_TIME R"(,"cfg_ver":0)"},
    {"State.UpgradesControllerState", R"("LinearUpgrades":{"RestaurantStatesByName":{},"cfg_ver":0},)"
                                      R"("PrestigeUpgrades":{"RestaurantStatesByName":{},"cfg_ver":0},)"
                                      R"("NeedToRefreshUpgradesAfterMigration":false,"cfg_ver":1)"},
    {"State.PurchasesControllerState",
     R"("PlayerInfo":{"Purchases":[],"AdOfferPurchases":[],"HardOfferPurchases":[],"FreeOfferPurchases":[]},)"
     R"("DoublePurchasePeriodStart":)" NO_TIME R"(,"PendingPurchases":[],"YooMoneyPendingTransactions":{},)"
     R"("LevelsPassedSinceLastPurchase":0,"ActiveSales":[],"ShownSales":[],"PendingFreePurchases":[],)"
     R"("SaleEndTime":{},"SaleEndLevel":{},"GrantedTransactions":[],"cfg_ver":0)"},
    {"State.AnalyticsControllerState", R"("SavedKeys":{},"cfg_ver":0)"},
    {"State.AdvertisementControllerState",
     R"("NextRefreshTime":)" NO_TIME R"(,"SponsorAdUnlockedTime":)" NO_TIME
     R"(,"LastRewardedVideoWatchTime":)" NO_TIME R"(,"TotalAdWatchedCount":{},"TotalAdWatchStartCount":{},)"
     R"("PlacementPerAttemptCount":{},"LastWatchTime":{},"DayInfo":{"ShownInterstitialForLevelWin":false,)"
     R"("ShownShopByAd":false,"AtLeastOneLevelWon":false,"LevelsStarted":0,"PlacementUses":{},)"
     R"("PlacementGroupUses":{},"AdWatchCount":{},"LastWatchLevel":{}},"LifeTimeRevenue":0.0,"NoAds":false,)"
     R"("LastInterstitialRevenue":0.0,"LastRewardedRevenue":0.0,"InterstitialHasEverBeenShown":false,)"
     R"("PlayerEcpm":0.0,"PlayerAdRewardEcpm":0.0,"PlayerInterstitialEcpm":0.0,"NoAdsEndTime":)" NO_TIME
     R"(,"NeedCheckForNoAds":false,"NoAdsLastWatchTime":)" NO_TIME
     R"(,"AdSystemState":"","IsUserPropertiesMigrated":false,"LevelsPassedSinceLastRewardVideo":0,)"
     R"("cfg_ver":0)"},
    {"State.RateDialogControllerState",
     R"("IsRated":false,"ShownTriggers":[],"LastRateWindowShowLevelIndex":0,"cfg_ver":0)"},
    {"RandomBoosterState", R"("SelectedAdPreLevelBoosts":[],"cfg_ver":0)"},
    {"CrossPromoControllerState", R"("LastPromoShownDate":)" NO_TIME R"(,"CacheVer":0,"cfg_ver":0)"},
    {"State.CascadeEventControllerState",
     R"("PendingItems":0,"CacheVer":0,"IsVisiblyStarted":false,"cfg_ver":0)"},
    {"State.CloudControllerState",
     R"("cfg_ver":0,"NextEntityVersion":-1,"LoginRewardReceived":false,"LaunchReminderTimeoutEnd":)" NO_TIME
     R"(,"RegularReminderTimeoutEnd":)" NO_TIME R"(,"YouSureWarningTimeoutEnd":)" NO_TIME
     R"(,"IsAnonymousStateUploadOverrideEnabled":false)"},
    {"State.PlayerInfoState", R"("cfg_ver":0)"},
    {"State.CompensationsControllerState", R"("cfg_ver":0,"ReceivedCompensationEntityIds":[])"},
    {"Progress.PrestigeLeaderboardState",
     R"("LastAutoOpenTime":)" NO_TIME R"(,"StartEventTime":)" NO_TIME
     R"(,"LastEventTimeCompleted":false,)" NO_TOURNAMENT R"(,"TournamentStateMigrated":false,)"
     R"("CurrentPlayerCups":0,"BotsState":{"Bots":[]},"LastPlayingTime":)" NO_TIME
     R"(,"LastPlaces":[],"ClaimedEventIds":[],"cfg_ver":0)"},
    {"State.TournamentControllerState",
     R"("StartEventTime":)" NO_TIME R"(,"AllowFinishTournament":false,)" NO_TOURNAMENT
     R"(,"LastEventTimeCompleted":false,"AdditionalItemsCount":0,"WindowWasShown":false,)"
     R"("ClaimedEventIds":[],"IsLocked":false,"PendingItems":0,"CacheVer":0,"IsVisiblyStarted":false,"cfg_ver":0)"},
    {"LevelFontControllerState", R"("FontSize":0.0,"cfg_ver":0)"},
    {"State.GeoInformationControllerState", R"("CountrySource":"None","cfg_ver":0)"},
    {"State.SoundControllerState", R"("SoundsEnabled":true,"MusicEnabled":true,"cfg_ver":0)"},
    {"State.NotificationsControllerState", R"("NotificationsEnabled":true,"cfg_ver":0)"},
    {"State.VibrationControllerState", R"("Enabled":true,"cfg_ver":0)"},
};

}  // namespace

TEST_CASE("New records have the form that every client knows") {
    for (const Form& form : forms) {
        const std::string name = std::string("Rerorod.Core.Controller.") + form.Class;
        // Names the record in the message when a check in this loop fails.
        CAPTURE(name);
        // Found by the same name that stands in the save's "$type", so a renamed class fails here.
        // REQUIRE ends the test, as the pointer is used right after.
        const Runtime::TypeInfo* type = Runtime::TypeInfo::Find(name);
        REQUIRE(type);
        // The cast is not checked at run time, so each row of the table must name a type that
        // derives from BaseState.
        const auto record = std::static_pointer_cast<BaseState>(type->Create());
        // Written through a pointer to the base class, the record carries its "$type" in front.
        // Doubled braces in the format stand for single ones, and {1} takes the members from the
        // table.
        CHECK(Json().ToJson(Reload(record)) ==
              Runtime::Format("{{\"$type\":\"{0}, Orvanta\",{1}}}", name, form.Members));
    }
}

TEST_CASE("Records keep their values in the forms of the saves") {
    BoostersControllerState boosters;
    // Enum values are saved by name, both as keys and as list entries, so renaming one would break
    // existing saves.
    boosters.BoostersPartsAmount.Add(BoosterType::LetterClue, 3);
    boosters.UnlockedBoosters.Add(BoosterType::CandleLight);
    // The 250 milliseconds are written as .25, without the trailing zero, and the two hours as
    // 02:00:00.
    boosters.EndlessBoostersState.Add(BoosterType::BookWorm,
                                      {DateTime(2024, 2, 17, 9, 30, 0, 250), TimeSpan(0, 2, 0, 0)});
    const std::string text = Json().ToJson(Reload(boosters));
    CHECK(text.find(R"("BoostersPartsAmount":{"LetterClue":3},"EndlessBoostersState":{"BookWorm":)"
                    R"({"EndTime":"2024-02-17T09:30:00.25Z","PendingDuration":"02:00:00"}},)"
                    R"("UnlockedBoosters":["CandleLight"])") != std::string::npos);

    // Source is not set and is written as "unknown"; the empty duration becomes a zero Span.
    const PendingReward reward{.RewardItemInfos = {{"Soft", RewardItemType::Currency, 50, {}}}};
    CHECK(
        Json().ToJson(Reload(reward)) ==
        R"({"RewardItemInfos":[{"Name":"Soft","Type":"Currency","Value":50,"Duration":{"Span":"00:00:00"}}],)"
        R"("Source":"unknown"})");

    // Name comes first when it is set, as above. Here the text starts with Type, so a Name that
    // was not set is left out.
    CHECK(Json().ToJson(RewardItemInfo()).starts_with(R"({"Type":)"));

    // The level's three parts are saved as a single string, separated by commas.
    const PlacementGroupEntry group{2, DateTime(2024, 1, 1), {{"Words"}, 3, LevelHandlerType::Prestige}};
    CHECK(Json().ToJson(Reload(group)) ==
          R"({"Count":2,"LastWatchTime":"2024-01-01T00:00:00Z","LastLevelId":{"level":"Words,3,Prestige"}})");
}

TEST_CASE("Progress knows the episodes of what is being played") {
    ProgressControllerState progress;
    // Index 4 counts from zero, so with the episode completed it stands for 5 levels, as checked
    // below.
    progress.Episodes.Add("Cafe", {.LevelIndex = 4, .IsCompleted = true});
    progress.Episodes.Add("Bar", {});
    progress.PrestigeState.Episodes.Add("Bar", {.IsCompleted = true});
    // Returns a reference to the episode of whichever mode is running. Prestige is off at this
    // point, so "Bar" is stored for the regular game.
    progress.CurrentTypeCurrentEpisode() = "Bar";

    ProgressControllerState regular = Reload(progress);
    // FinishedEpisodes is not part of the save. PostLoad collects it from the episodes of the
    // running mode: "Cafe" in the regular game, "Bar" in prestige.
    regular.PostLoad();
    CHECK(regular.FinishedEpisodes == std::vector<std::string>{"Cafe"});
    CHECK(regular.GetEpisodeState("Cafe", false)->CompletedLevelsCount() == 5);

    // From here on the same calls answer for the prestige episodes, while the two regular ones
    // stay in Episodes untouched.
    progress.PrestigeState.IsPrestigeRunning = true;
    ProgressControllerState prestige = Reload(progress);
    prestige.PostLoad();
    CHECK(prestige.FinishedEpisodes == std::vector<std::string>{"Bar"});
    CHECK(prestige.Episodes.Count() == 2);
    // Prestige has no "Cafe". With false the answer is null, with true the episode is added; an
    // empty name gives null even then.
    CHECK(prestige.GetEpisodeState("Cafe", false) == nullptr);
    CHECK(prestige.GetEpisodeState("Cafe", true));
    CHECK(prestige.GetEpisodeState("", true) == nullptr);
    // The "Bar" set above belongs to the regular game, so prestige has no current episode.
    CHECK_FALSE(prestige.CurrentTypeCurrentEpisode().has_value());

    // Three losses count up to 3. The win moves that number to LastLevelTryAttempts and starts
    // again from 0, without counting itself.
    for (const bool win : {false, false, false, true}) prestige.CountLevelAttempt(win);
    CHECK(prestige.LevelTryAttempts == 0);
    CHECK(prestige.LastLevelTryAttempts == 3);
}

TEST_CASE("Sums over purchases count each payment once") {
    const DateTime time(2024, 1, 1);
    PlayerPurchaseInfo player;
    // Paid for by watching ads, so it makes nobody a payer and is not the last purchase.
    player.AddAdOfferPurchase("Pack", "pack.ad", 7, time);
    CHECK_FALSE(player.IsPayer());
    CHECK(player.LastPurchase() == nullptr);
    player.AddPurchase("Pack", "pack.1", 0.99f, time);
    player.AddPurchase("Pack", "pack.2", 4.99f, time);

    // Only the lists of purchases are saved, not the sums, so the copy has to build its sums from
    // the lists.
    PlayerPurchaseInfo loaded = Reload(player);
    SUBCASE("asked right after loading") {
        // 0.99 + 4.99. Asking here means that the sums already exist when the next payment
        // arrives.
        CHECK(loaded.TotalMoneySpent() == doctest::Approx(5.98));
        CHECK(loaded.MaxIapPrice() == 4.99f);
    }
    // Empty on purpose: it makes doctest run the test once more without the questions above. The
    // sums are then first built after the new payment is in the list, and must not add it a second
    // time.
    SUBCASE("asked only after the next payment") {}
    loaded.AddPurchase("Pack", "pack.1", 0.99f, time);
    // Counted by the name "Pack" across both products: two payments from before the loading and
    // one after. The ad offer of the same name stays in its own category, or this would be 4.
    CHECK(loaded.GetAggregatedInfo(PurchaseCategory::Iap).BuyCount.Get("Pack") == 3);
    CHECK(loaded.TotalMoneySpent() == doctest::Approx(6.97));
    CHECK(loaded.LastPurchase()->ProductId == "pack.1");

    loaded.AddFreeOfferPurchase("Gift", "", time);
    loaded.AddHardOfferPurchase("Coins", "", 20, time);
    CHECK(loaded.GetAggregatedInfo(PurchaseCategory::Ad).Sum == 7);
    CHECK(loaded.GetAggregatedInfo(PurchaseCategory::Hard).Max == 20);
    CHECK(loaded.GetAggregatedInfo(PurchaseCategory::Free).Sum == 0);
    // A free offer adds nothing to the sum but is still counted.
    CHECK(loaded.GetAggregatedInfo(PurchaseCategory::Free).BuyCount.Get("Gift") == 1);
}

namespace {

// The defaults stand for "not set": the smallest integer, NaN and the smallest time span. A bool
// has no value to spare for that.
struct Settings {
    std::string Name;
    int32_t Count = INT32_MIN;
    float Share = std::numeric_limits<float>::quiet_NaN();
    QL::TimeDelta Pause{TimeSpan::MinValue()};
    bool IsOn = false;
};
// The merger works on described members, and its table below lists them in this order.
DESCRIBE(Settings, "Test.Settings") {
    type.member("Name", &Settings::Name);
    type.member("Count", &Settings::Count);
    type.member("Share", &Settings::Share);
    type.member("Pause", &Settings::Pause);
    type.member("IsOn", &Settings::IsOn);
}

}  // namespace

TEST_CASE("Only what is set overrides other settings") {
    LogRecorder log;
    const QL::TimeDelta minute = QL::TimeDelta::FromMin(1);
    const Settings main{"a", 1, 0.5f, minute, true};
    // Nothing is set in the second settings, so the values of main remain.
    const Settings same = ObjectMerger::Merge(main, Settings());
    CHECK(std::tie(same.Name, same.Count, same.Share, same.Pause) == std::tuple("a", 1, 0.5f, minute));
    // Zero and an empty TimeDelta are set values and win over main. So does DefaultFloatValue, the
    // lowest float, because for floats it is NaN that means "not set".
    const Settings other = ObjectMerger::Merge(main, {"b", 0, ObjectMerger::DefaultFloatValue, {}, false});
    CHECK(std::tie(other.Name, other.Count, other.Share, other.Pause) ==
          std::tuple("b", 0, -3.4028235e38f, QL::TimeDelta()));
    // The false does not get through: members of type bool are not merged, and the value of main
    // stays.
    CHECK(other.IsOn);
    CHECK(ObjectMerger::GetLocalOrGlobalParam(INT32_MIN, 5) == 5);
    CHECK(ObjectMerger::GetLocalOrGlobalParam(0, 5) == 0);
    const std::string error = "Error: ObjectMerger.ChooseParam: unsupported type 'System.Boolean'";
    // One error for the bool member in each of the two merges.
    CHECK(log.Take() == Texts{error, error});

    // The rows with the settings start at index 3, below the heading.
    const Texts rows = Runtime::Split(ObjectMerger::ToString(main, {.Name = "b"}), "\n");
    const auto words = [&](size_t row) {
        // The columns are padded with spaces, so empty parts are skipped. This works as long as no
        // value contains a space itself.
        return Runtime::Split(rows.at(row), " ", Runtime::EmptyParts::Skip);
    };
    // After the name come the merged value, the one of main and the one that overrides it; a dash
    // marks a value that is not set.
    CHECK(words(3) == Texts{"Name", "b", "a", "b"});
    CHECK(words(4) == Texts{"Count", "1", "1", "-"});
}

TEST_CASE("Placements are capped by uses, levels and time") {
    const DateTime time(2024, 1, 1);
    AdvertisementControllerState ads;
    AdSessionInfo& day = ads.DayInfo;
    day.LogAdWatched("Win", "Levels", AdType::Interstitial, true, time, {{"Rido"}, 4});
    day.LogAdWatched("Win", "Levels", AdType::RewardedVideo, false, time, {{"Rido"}, 5});
    // Without a placement's name this is not added to the group: its count stays at 2 and its last
    // level at 5.
    day.LogAdWatched("", "Levels", AdType::Banner, true, time, {});
    CHECK(day.GetSessionWatchCount() == 1);
    CHECK(day.PlacementGroupUses.At("Levels").Count == 2);
    CHECK(day.PlacementGroupUses.At("Levels").LastLevelId.LevelIndex == 5);

    // Capped as soon as the uses reach the limit: with two uses, 2 is capped and 3 is not. A limit
    // of 0 therefore also caps a placement that was not used yet.
    CHECK(day.IsPlacementCapped("Win", 2));
    CHECK_FALSE(day.IsPlacementCapped("Win", 3));
    CHECK(day.IsPlacementCapped("Unused", 0));
    // The empty name is not capped even by a limit of 0.
    CHECK_FALSE(day.IsPlacementCapped("", 0));
    CHECK(day.IsPlacementTypeCapped(AdType::Interstitial, 2));  // a placement keeps its first type
    // The rewarded video above was counted for the type of the placement's first watch, so this
    // type has no uses: below a limit of 1, but at a limit of 0.
    CHECK_FALSE(day.IsPlacementTypeCapped(AdType::RewardedVideo, 1));
    CHECK(day.IsPlacementTypeCapped(AdType::RewardedVideo, 0));

    // No level is noted for "Win" yet, so the distance does not matter. LogAdWatched does not note
    // one for this check; LogAdWatchedLevel does.
    CHECK(day.CheckLevelsPerImpression("Win", 10, 3));
    day.LogAdWatchedLevel("Win", 10);
    // More than 3 levels must lie between: 13 - 10 = 3 is too few, 14 - 10 = 4 is enough.
    CHECK_FALSE(day.CheckLevelsPerImpression("Win", 13, 3));
    CHECK(day.CheckLevelsPerImpression("Win", 14, 3));
    // A distance of 0 allows another ad on the same level, but not for the empty name.
    CHECK(day.CheckLevelsPerImpression("Win", 10, 0));
    CHECK_FALSE(day.CheckLevelsPerImpression("", 10, 0));

    ads.LogAdWatched("Win", AdType::Interstitial, time);
    // The minute is over at exactly 60 seconds. A placement without an earlier watch is not capped
    // by time.
    CHECK(ads.IsCappedByTime("Win", time.AddSeconds(59), TimeSpan(0, 0, 1, 0)));
    CHECK_FALSE(ads.IsCappedByTime("Win", time.AddSeconds(60), TimeSpan(0, 0, 1, 0)));
    CHECK_FALSE(ads.IsCappedByTime("Unused", time, TimeSpan(0, 0, 1, 0)));
    // An interstitial leaves the time of the last rewarded video alone.
    CHECK(ads.LastRewardedVideoWatchTime == DateTime());
    // Just the watch logged on ads itself counts here; the two logged on its DayInfo do not.
    CHECK(ads.PlacementPerAttemptCount.Get("Win") == 1);
}
