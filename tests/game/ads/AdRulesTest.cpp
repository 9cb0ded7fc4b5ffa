/*
 * Checks when an ad may be shown, what the player is told when it may not, and how watched ads and
 * purchases change later answers. The tests write counts and times into the saved state of a
 * running game, move the clock or restart, and then ask the controller or the manager again.
 * Several switch to another ad provider, with which an ad has finished by the time the call
 * returns, so the counts can be checked on the next line. The rules share the saved state, so the
 * order of steps within a test matters.
 */
#include "engine/device/Device.h"
#include "game/ads/Viewer.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/ads/placements/DoubleRewardPlacementHandler.h"
#include "game/core/ads/placements/SponsorRewardPlacementHandler.h"
#include "game/core/ads/providers/FakeAdProvider.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/TimeController.h"
#include "game/events/AdEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "ql/core/EventManager.h"
#include "services/attribution/AttributionStandIn.h"
#include "services/store/StoreStandIn.h"

using Runtime::TimeSpan;

TEST_CASE("Each rule names its reason") {
    using enum AdSkippedReason;
    using Day = AdvertisementControllerState;
    using Place = PlacementInfo;
    // A condition that no value meets. It is static because the lambdas below must stay without
    // captures to convert to plain function pointers.
    static const ConditionalValue never{ConditionType::None};
    // Reason is what one row's change to an otherwise allowed placement must lead to; the first
    // row changes nothing and so checks that starting point. Where a row breaks two rules it also
    // fixes their order: a disabled placement with an impossible level is reported as
    // PlacementDisabledInConfigs.
    const struct {
        AdSkippedReason Reason;
        void (*Change)(Place&, Day&);
    } cases[] = {
        {None, [](Place&, Day&) {}},
        {PlacementDisabledInConfigs, [](Place& p, Day&) { p.Enabled = false, p.ProgressLevel = never; }},
        {AdWatchCountCapped, [](Place&, Day& s) { s.DayInfo.PlacementUses["video"].Count = 9; }},
        {PlacementDisabledForCurrentLevel,
         [](Place& p, Day&) { p.ProgressLevel = {ConditionType::Greater, 2}; }},
        {None, [](Place& p, Day&) { p.ProgressLevel = {ConditionType::Equal, 2}; }},
        {PlacementDisabledForCurrentCountry, [](Place& p, Day&) { p.CountryInfo = CountryInfo("AQ"); }},
        {PlacementDisabledByTotalIapMoneySpend, [](Place& p, Day&) { p.PlayerBookings.emplace(); }},
        {PlacementNotAvailableForEnergyAmount,
         [](Place& p, Day&) { p.EnergyAmount = {ConditionType::Less, 5}; }},
        {PlacementDisabledByLastPlayDate, [](Place& p, Day&) { p.DaysSinceLastPlayed = never; }},
        {PlacementDisabledByHoursSinceFirstLaunch, [](Place& p, Day&) { p.HoursSinceFirstLaunch.emplace(); }},
        {WaitForFirstWinToday, [](Place& p, Day&) { p.Type = AdType::Interstitial; }},
        {PlacementDisabledByNoAds,
         [](Place& p, Day& s) { p.Type = AdType::Banner, s.NoAdsEndTime = {2030, 1, 1}; }},
        {None, [](Place&, Day& s) { s.NoAdsEndTime = {2030, 1, 1}; }},
        {SkipFirstLevelToday,
         [](Place& p, Day& s) { p.SkipFirstLevelToday = true, s.DayInfo.LevelsStarted = 1; }},
        {PlacementDisabledByDayLimit, [](Place&, Day& s) { s.DayInfo.PlacementUses["other"].Count = 99; }},
        {PlacementDisabledByAdRewardedInterval,
         [](Place& p, Day& s) {
             // Minutes are compared whole: 90.9 minutes count as 90, which is not greater than 90,
             // so the placement is still refused.
             p.MinutesSinceLastAdReward = {ConditionType::Greater, 90};
             s.LastRewardedVideoWatchTime = Viewer::Ads().CurrentTime().AddMinutes(-90.9);
         }},
        {None, [](Place& p, Day&) { p.LevelsSinceLastAdReward = never; }},
        {PlacementDisabledByAdRewardLevels,
         [](Place& p, Day& s) { p.LevelsSinceLastAdReward = never, s.TotalAdWatchedCount["video"] = 1; }},
        {PlacementDisabledByAdRewardEcpm,
         [](Place& p, Day& s) { p.EcpmRewarded.emplace(), s.PlayerInterstitialEcpm = 1; }},
        {PlacementDisabledByAdInterstitialEcpm,
         [](Place& p, Day& s) { p.EcpmInterstitial.emplace(), s.PlayerAdRewardEcpm = 1; }},
        {PlacementDisabledByUaCampaign, [](Place& p, Day&) { p.Campaign.Name = "spring,"; }},
        {PlacementDisabledByMinCompletionPercent, [](Place& p, Day&) { p.MinProgressCurrentLevel = 10; }},
        {PlacementDisabledByLevelStartTime, [](Place& p, Day&) { p.MinTimeSinceStartLevel.SetSec(30); }},
        {PlacementDisabledByAttemptLimit,
         [](Place& p, Day& s) { p.LimitPerAttemptLevel = s.PlacementPerAttemptCount["video"] = 1; }},
        {PlacementDisabledByGroupTimeLimit,
         [](Place&, Day& s) {
             // A watch at this very moment lies within the group's time_delay of one minute.
             s.DayInfo.PlacementGroupUses["g"].LastWatchTime = Viewer::Ads().CurrentTime();
         }},
        {PlacementDisabledByGroupLevelLimit,
         [](Place&, Day& s) { s.DayInfo.PlacementGroupUses["g"].LastLevelId.LevelIndex = 1; }},
        {None,  // before the round that runs now
         [](Place&, Day& s) { s.DayInfo.PlacementGroupUses["g"].LastLevelId.LevelIndex = 199; }},
        {PlacementDisabledByGroupWatchLimit,
         [](Place&, Day& s) { s.DayInfo.PlacementGroupUses["g"].Count = 3; }},
    };
    // The group g has to be in the config before the game loads it, so it is added in the
    // callback. The placement joins the group in the loop below.
    Viewer player(PlainPlacements, [] {
        EditConfig("Main/AdsConfig", "<groups>",
                   R"(<groups><group id="g" time_delay="1m" group_limit="3" level_delay="1"/>)");
    });
    Player::State().TarvelgameLevelController->SetupState("");
    player.Wait(1);
    // A change must not leak into the next row: the saved state is restored from this copy, and
    // the placement is copied anew in each pass.
    const Day before = player.Saved();
    for (const auto& c : cases) {
        Place placement = *player.Ads().GetPlacementInfo("video");
        placement.GroupId = "g";
        c.Change(placement, player.Saved());
        // Starting from Unknown shows that the call writes a reason even when the ad is allowed.
        AdSkippedReason reason = Unknown;
        CHECK(player.Ads().IsPlacementAvailable(placement, reason) == (c.Reason == None));
        CHECK(Runtime::ToText(reason) == Runtime::ToText(c.Reason));
        player.Saved() = before;
    }
    // A type for which no placement is found ends in an exception, not in a refusal with a reason.
    CHECK_THROWS_AS(player.Manager().CanShowAd(AdPlacementType::PostLevelBoost),
                    Runtime::KeyNotFoundException);
}

TEST_CASE("Videos are offered at once when the clock is put right after a level") {
    Viewer player(PlainPlacements);
    Player::State().TarvelgameLevelController->SetupState("");
    // The round begins before the clock goes back, so its start lies about an hour in the future
    // and the time since then is negative. That must not hold back a video.
    ServerClock::Get().UtcNow = [] { return Engine::Clock::Get().UtcNow.AddHours(-1); };
    player.Wait(0.1);
    CHECK(player.Ask("video"));
}

TEST_CASE("Intervals and the daily limit hold until the ad day ends") {
    Viewer player(R"(<placement name="reward_chest" enabled="true" type="RewardedVideo" daily_limit="2">
                         <intervals><interval time="5m"/><interval time="10m"/></intervals></placement>)");
    constexpr AdPlacementType chest = AdPlacementType::SponsorChest;
    player.Ads().Cheat_SelectAdProvider(true);
    int newDays = 0;
    player.Ads().OnResetDayInfo.Subscribe(nullptr, {&newDays, "Count", [&] { ++newDays; }});
    // Reads the text before it closes the window, and waits a second after closing, so that the
    // next call meets a fresh window and not the old one.
    const auto isToldToWait = [&](const std::string& time) {
        ExplainMissingAd(chest);
        player.WaitFor("ErrorWindow/Buttons/Ok");
        const bool isTold = player.Sees("The next one comes in " + time);
        player.Tap("ErrorWindow/Buttons/Ok");
        player.Wait(1);
        return isTold;
    };
    player.ExpectError("ERROR WINDOW CALLED");

    CHECK(player.Manager().TryShowAd(chest));
    CHECK(player.Manager().GetAdStatus(chest) == AdStatus::PlacementNotAvailable);
    CHECK(player.Manager().GetRemainingCooldown(chest).Minutes() == 10);
    CHECK(isToldToWait("5m"));
    // The limit for all videos outweighs the placement's own interval: the announced wait grows
    // from 5m to the rest of the day. Removing the entry lifts it again.
    player.Saved().DayInfo.PlacementUses["other"].Count = 99;  // with those, the day's videos are used up
    CHECK(isToldToWait("23h"));
    player.Saved().DayInfo.PlacementUses.Remove("other");
    // Just past the first interval of five minutes, so the second and last video of the day can
    // start. After it the daily limit decides, not the intervals.
    player.LetPass(TimeSpan::FromMinutes(5.1));
    CHECK(player.Manager().TryShowAd(chest));
    CHECK(isToldToWait("23h"));
    CHECK(player.Manager().GetRemainingAdCount(chest) == 0);
    // The ad day lasts 24 hours and 5.1 minutes of it have passed, which leaves about 23.9 hours.
    CHECK(player.Manager().GetRemainingCooldown(chest).Hours() == doctest::Approx(23.9).epsilon(0.01));

    player.LetPass(TimeSpan::FromHours(23));
    CHECK(!player.Manager().TryShowAd(chest));
    // Stops one second short of the day's end to show that the reset does not come early. The next
    // two seconds cross the end and must raise the counter from 0 to exactly 1.
    player.LetPass(player.Manager().GetRemainingCooldown(chest).Span - TimeSpan::FromSeconds(1));
    CHECK(newDays == 0);
    player.Wait(2);
    CHECK(newDays == 1);
    CHECK(player.Manager().GetAdStatus(chest) == AdStatus::FullyAvailable);
    // The total outlives the reset, which makes the day's videos available again.
    CHECK(player.Manager().GetAdTotalWatchCount(chest) == 2);
}

TEST_CASE("A video spares the player exactly one interstitial") {
    Viewer player(PlainPlacements + std::string(R"(
        <placement name="kind" enabled="true" type="RewardedVideo" daily_limit="1" skip_next_interstitial="true"/>)"));
    player.Ads().Cheat_SelectAdProvider(true);
    // Without a win today the interstitial would be refused for that reason, and the check would
    // say nothing about the skip.
    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    CHECK(player.Ask("kind"));
    CHECK(!player.Ask("pause"));
    CHECK(player.Ask("pause"));
    // The refused interstitial used up the exemption but gave its caller no answer, so three
    // requests leave two signs.
    CHECK(player.Answers == "++");
}

TEST_CASE("Revenue sets the player's price, the milestones, and which kind of ad is shown") {
    Viewer player(PlainPlacements, {}, {"--flag", "show_interstitial_instead_of_reward=true"});
    auto& attribution = Services::Script<Services::AttributionStandIn>();
    // Reports a watched ad with its revenue, then asks which kind would be shown for a video
    // request. Prices are per thousand views: a video at 0.0011 is worth 1.1, below the 2.6 of the
    // interstitials, so the request is swapped. A video at 0.08 lifts the price above that again.
    const auto earn = [](AdType type, double revenue) {
        QL::EventManager::Fire(
            AdvertisementWatched{"video", type, QL::JsonValue::Object{{"revenue", revenue}}});
        return Viewer::Ads().SwapAdTypeIfNeeded(AdType::RewardedVideo, "video");
    };
    CHECK(earn(AdType::Interstitial, 0.002) == AdType::RewardedVideo);
    CHECK(earn(AdType::Interstitial, 0.001) == AdType::RewardedVideo);
    CHECK(player.Ads().PlayerInterstitialEcpm() == doctest::Approx(2.6));
    CHECK(earn(AdType::RewardedVideo, 0.0011) == AdType::Interstitial);
    CHECK(earn(AdType::RewardedVideo, 0.08) == AdType::RewardedVideo);
    // So far 0.002 + 0.001 + 0.0011 + 0.08 = 0.0841 was earned, short of ten cents. The next 0.45
    // makes 0.5341 and passes two milestones in one step, and both must be sent.
    CHECK(attribution.CountCalls("SendEvent ad_revenue") == 0);
    CHECK(earn(AdType::RewardedVideo, 0.45) == AdType::RewardedVideo);
    CHECK(attribution.CountCalls("SendEvent ad_revenue_10cents") == 1);
    CHECK(attribution.CountCalls("SendEvent ad_revenue_50cents") == 1);
    CHECK(attribution.CountCalls("SendEvent ad_revenue_1dollar") == 0);
    // The videos at 0.0011, 0.08 and 0.45 were three; these two make five, after which an
    // interstitial is due even though videos pay more.
    earn(AdType::RewardedVideo, 0.08);
    CHECK(earn(AdType::RewardedVideo, 0.08) == AdType::Interstitial);  // five in a row
    // One view at 0.45 is 450 for a thousand. The cheaper videos that came after it do not lower
    // the player's price.
    CHECK(player.Ads().PlayerEcpm() == doctest::Approx(450));
}

TEST_CASE("Time without ads adds up, outlasts a restart, and ends its offer when it is endless") {
    Viewer player(PlainPlacements);
    const auto days = [](int count) { return QL::TimeDelta(TimeSpan::FromDays(count)); };
    const NoAdsOfferManager offers;
    CHECK(offers.MinLevelWithNoAdAffectedPlacement() == 0);
    CHECK(offers.NeedToAutoShowOffer());
    // The offer asks to open by itself until it has been logged as shown.
    player.Ads().LogNoAdsShownTime();
    CHECK(!offers.NeedToAutoShowOffer());

    player.Ads().AddNoAdsTime(days(10));
    player.Ads().AddNoAdsTime(days(30));
    CHECK((player.Saved().NoAdsEndTime - player.Ads().CurrentTime()).Days() == 40);
    Player::State().Save(true);
    player.Restart(TimeSpan::FromDays(39));
    CHECK(!player.Ads().IsBannerEnabled());
    CHECK(offers.IsNoAdsOfferAvailableOnMeta());

    // One day is left of the 40. Plain addition would give 1 + 365 + 30 = 396 days, but the time
    // without ads is now endless, and its end stays 365 days from now.
    player.Ads().AddNoAdsTime(days(365));
    player.Ads().AddNoAdsTime(days(30));
    CHECK((player.Saved().NoAdsEndTime - player.Ads().CurrentTime()).Days() == 365);
    CHECK(!offers.IsNoAdsOfferAvailableOnMeta());

    // A computer without a battery for its clock.
    Player::State().Save(true);
    // 9,500 days are about 26 years. The first restart sets the clock back by that much and the
    // second brings it forward again; an end date worked out from the wrong clock would then be
    // long past.
    const TimeSpan years = TimeSpan::FromDays(9'500);
    player.Restart(-years);
    CHECK(player.Ads().IsEndlessNoAdsActive());
    player.Restart(years);
    CHECK(player.Ads().IsEndlessNoAdsActive());
}

TEST_CASE("The offer of freedom from ads climbs its ladder with the player") {
    // After two wins both added offers are open, and the one with the lower max_level is taken
    // although it stands second in the config. A third win closes it and leaves the other; a
    // fourth closes that too, so the game's own no_ads remains.
    const std::pair<int, const char*> cases[] = {{2, "early"}, {3, "later"}, {4, "no_ads"}};
    for (const auto& [wins, name] : cases) {
        const auto prepare = [] {
            EditConfig("Main/PurchasesConfig", "<purchases>", R"(<purchases>
                <purchase name="later" product_id="no_ads" pack_type="NoAdsPack" reward_name="no_ads" iap_price="2" max_level="4" min_ecpm="5"/>
                <purchase name="early" product_id="no_ads" pack_type="NoAdsPack" reward_name="no_ads" iap_price="1" max_level="3"/>)");
        };
        const QuietPlayer player({.Prepare = prepare}, Progress::AfterWins(wins));
        const NoAdsOfferManager offers;
        CHECK(offers.GetCurrentNoAdsInfo()->Name == name);
        CHECK(offers.IsFirstShowWithEcpm() == (wins == 3));
        CHECK(!offers.IsNoAdsOfferAvailableOnMeta());  // no ad has bothered the player yet
    }
}

TEST_CASE("Only who had paid before there were packs is spared all ads") {
    Viewer player(PlainPlacements);
    const auto isSparedAfterUpdate = [&] {
        // Plays an update: the flag goes into the saved state and the next start acts on it, so it
        // has to be saved before the restart.
        player.Saved().NeedCheckForNoAds = true;
        Player::State().Save(true);
        player.Restart();
        return player.Ads().IsEndlessNoAdsActive();
    };
    CHECK(!isSparedAfterUpdate());
    Services::Script<Services::StoreStandIn>().Choice = true;
    REQUIRE(Player::State().PurchasesController->TryStartPurchase("coins_1"));
    player.WaitUntil([] { return Player::State().PurchasesController->IsPayer(); }, "the payment");
    // This restart comes without the flag: having paid is not enough by itself, and the time
    // without ads comes with the check.
    player.Restart();
    CHECK(!player.Ads().IsNoAdsActive());
    CHECK(isSparedAfterUpdate());
}

TEST_CASE("The switch that skips ads works only for testers, and counts nothing") {
    for (const bool isTester : {false, true}) {
        // The vector holds --qa once or not at all. A tester is rewarded at once and no start is
        // counted; for another player the ad starts, is counted, and has not answered yet.
        Viewer player(PlainPlacements, {}, std::vector<std::string>(isTester ? 1 : 0, "--qa"));
        AdvertisementController::SwitchSkipAdsMode();
        CHECK(player.Ask("video"));
        CHECK(player.Answers == (isTester ? "+" : ""));
        CHECK(player.Ads().GetAdWatchStartCount(AdType::RewardedVideo) == (isTester ? 0 : 1));
    }
}

TEST_CASE("What follows an ad: coins once more, the wait for the next chest, one visit to the shop") {
    Viewer player(
        R"(<placement name="reward_chest" enabled="true" type="RewardedVideo" daily_limit="2" levels_per_impression="1">
                         <intervals><interval time="0s"/><interval time="10m"/></intervals></placement>
                     <placement name="interstitial_level_left" enabled="true" type="Interstitial" daily_limit="9"/>)");
    AdvertisementManager& ads = player.Manager();
    player.Ads().Cheat_SelectAdProvider(true);

    const auto coins = [] {
        return Player::State().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
    };
    const int32_t before = coins();
    // A failed ad must add nothing, so the two results together bring the coins once.
    for (const bool success : {false, true})
        ads.GetPlacementHandler<DoubleRewardPlacementHandler>()->OnDoubleRewardAdComplete(success, 25);
    CHECK(coins() == before + 25);

    const auto& chest = *ads.GetPlacementHandler<SponsorRewardPlacementHandler>();
    CHECK(chest.UnlockedTime().Date() == player.Ads().CurrentTime().Date());
    CHECK(!chest.IsWaitingNextLevelChestRv());
    // The first interval is 0s, so time does not hold back the next chest. With
    // levels_per_impression at 1 the handler waits for another level instead.
    REQUIRE(ads.TryRequestAd_SponsorChest({}));
    CHECK(chest.IsWaitingNextLevelChestRv());

    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    // An interstitial on leaving a level asks for one visit to the shop, and logging that visit
    // takes the request back.
    CHECK(!ads.NeedToShowShopByAd());
    REQUIRE(ads.TryShowAd(AdPlacementType::InterstitialLevelLeft));
    CHECK(ads.NeedToShowShopByAd());
    player.Ads().TryLogAdShopOpening();
    CHECK(!ads.NeedToShowShopByAd());
}
