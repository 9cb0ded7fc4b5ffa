/*
 * Drives ads through the game's providers against a scripted mediation and checks what callers,
 * counters, banners and screens make of its behaviour. A test sets the manner in which the
 * mediation responds, asks for an ad, lets time pass and reads the answers, where a plus stands
 * for success and a minus for failure. The manner can change in the middle of a test, so it is set
 * before the request it is meant for. Further tests cover the consent form, ads switched on by a
 * config, the maker's own ads and views that follow a placement's status.
 */
#include "engine/assets/Assets.h"
#include "game/ads/Viewer.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/ads/providers/AdSystemAdvertisementProviderWrapper.h"
#include "game/core/ads/providers/AppLovinAdvertisementProvider.h"
#include "game/screens/ads/BannerSafeRectAddon.h"
#include "game/screens/ads/ItemAdView.h"
#include "services/consent/ConsentStandIn.h"
#include "support/AnalyticsRecorder.h"
#include "support/Shopper.h"

using Services::AdEvent;
using Services::AdFormat;
using Services::Manner;

TEST_CASE("A video is answered once, and rewarded only when it was watched") {
    Viewer player(PlainPlacements);
    auto& mediation = player.Mediation();
    // Takes the answers out as it reads them, so a check sees just what came since the last one,
    // and a second answer to an old request would show up there.
    const auto answer = [&] { return std::exchange(player.Answers, {}); };

    REQUIRE(player.Ask("video"));
    player.WaitFor("An ad would play here");
    // The ad ends between 2.5 and 3.7 seconds after this point, and until then the caller hears
    // nothing.
    player.Wait(2.5);
    CHECK(answer() == "");
    player.Wait(1.2);
    CHECK(answer() == "+");
    CHECK(player.Ads().PlayerAdRewardEcpm() == doctest::Approx(10));

    player.Ask("video");
    // The back key ends the ad and must not reach the game below, whose question about leaving
    // would otherwise open.
    player.PressBack();
    player.Wait(0.5);
    CHECK(answer() == "-");
    CHECK(!player.Sees("Leaving already?"));

    // A reward that arrives late, and from another thread, still has to turn into a single plus.
    mediation.RewardsLate = true;
    mediation.Manner = Manner::AnswersFromAnotherThread;
    player.Watch("video");
    CHECK(answer() == "+");

    mediation.Manner = Manner::Fails;
    player.Watch("video");
    CHECK(answer() == "-");
    // The error sits two layers down: the active provider is a wrapper, and the provider inside it
    // keeps the error. A cast to a reference throws if a layer has another type, and value()
    // throws if there is no error.
    const auto& providers = dynamic_cast<IAdvertisementProviderWrapper&>(*player.Ads().ActiveProvider());
    CHECK(dynamic_cast<ILoadErrorProvider&>(providers.ThirdPartyProvider())
              .RewardedVideoLoadError()
              .value()
              .Code == "AdDisplayFailed");

    mediation.Manner = Manner::Answers;
    player.Watch("video");  // as an interstitial, for no video is loaded
    CHECK(answer() == "+");
    CHECK(mediation.CountCalls("Show Interstitial") == 1);
    // Three of the five requests were rewarded: the first, the late one, and the interstitial,
    // which counts for the placement that asked for a video. The starts also include the ad that
    // was left and the one that failed.
    CHECK(player.Ads().GetPlacementDailyWatchCount("video") == 3);
    CHECK(player.Ads().GetAdWatchStartCount(AdType::RewardedVideo) == 5);
}

TEST_CASE("Analytics hear of an ad with what it earned") {
    // Declared before the player, so it is destroyed after the game whose events it records.
    AnalyticsRecorder analytics;
    Viewer player(PlainPlacements, [&] { analytics.Listen(); }, {"--flag", "custom_analytics=true"});
    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    player.Watch("pause");
    CHECK(analytics.Count("ad_interstitial_started") == 1);
    const auto properties = analytics.Last("ad_interstitial").EventProperties;
    CHECK(properties.Get("ad_placement") == "pause");
    CHECK(properties.Get("daily_watch_count") == "1");
    CHECK(properties.Get("revenue") == "0.01");
    CHECK(analytics.UserProperty("ad_interstitial_watched") == "1");
}

TEST_CASE("A mediation that falls silent keeps neither the caller nor later ads waiting") {
    Viewer player(PlainPlacements);
    player.Mediation().Manner = Manner::Hangs;
    // The mediation gives no sign for this first request. The second is turned down at once
    // because the first still holds the active context, so the single minus belongs to the second.
    player.Watch("video");
    player.ExpectError("Can't start new ad. Active ad context is not null");
    player.Ask("video");
    CHECK(player.Answers == "-");

    player.Mediation().Manner = Manner::Answers;
    // The time limit now ends the first request, which brings the other minus and frees the
    // context for the next ad.
    player.LetPass(Runtime::TimeSpan::FromSeconds(AppLovinAdvertisementProvider::AdTimeLimit));
    CHECK(player.Answers == "--");
    player.Wait(0.2);
    player.Watch("video");
    CHECK(player.Answers == "--+");
}

TEST_CASE("A video pays, however long it stays on the screen") {
    Viewer player(PlainPlacements);
    player.Ask("video");
    player.Wait(0.5);
    // The video is already on the screen when twice the time limit passes; the limit must not cut
    // off an ad that has been displayed.
    player.LetPass(Runtime::TimeSpan::FromSeconds(2 * AppLovinAdvertisementProvider::AdTimeLimit));
    player.Wait(0.5);
    CHECK(player.Answers == "+");
}

TEST_CASE("An interstitial that goes without having been displayed has failed") {
    Viewer player(PlainPlacements);
    player.Saved().DayInfo.AtLeastOneLevelWon = true;
    player.Mediation().Manner = Manner::Hangs;
    player.Watch("pause");
    player.Mediation().Manner = Manner::Answers;
    // No event has said that the ad was displayed, so a lone Hidden closes the request as a
    // failure, and no interstitial counts as watched.
    player.Mediation().Notify(AdFormat::Interstitial, AdEvent::Hidden);
    player.Wait(0.5);
    CHECK(player.Answers == "-");
    CHECK(!player.Ads().InterstitialWasWatched());
}

TEST_CASE("Without fill the provider asks ever more slowly, also in the next scene") {
    Viewer player(PlainPlacements);
    auto& mediation = player.Mediation();
    mediation.Manner = Manner::Fails;
    // Loads from the start of the game are dropped, so the count begins at 0 and the one failure
    // sent next starts the series.
    mediation.ForgetCalls();
    mediation.Notify(AdFormat::Rewarded, AdEvent::LoadFailed);
    int loads = 0;
    // The wait doubles from 2 to 64 seconds and stays there. In the first pass 0.1 + 1.5 = 1.6
    // seconds go by and the count must still be 0; loads then becomes 1, and the next try has one
    // second to bring the count up to it.
    for (const double delay : {2, 4, 8, 16, 32, 64, 64}) {
        player.Wait(0.1);
        player.LetPass(Runtime::TimeSpan::FromSeconds(delay - 0.5));
        CHECK(mediation.CountCalls("Load Rewarded") == loads++);
        player.WaitUntil([&] { return mediation.CountCalls("Load Rewarded") == loads; }, "the next try", 1);
    }
    player.Wait(0.2);
    // Resetting the callbacks asks for a video at once, without the 64 seconds that are still to
    // pass: seven tries become eight.
    player.Ads().ResetAdCallbacks();
    CHECK(mediation.CountCalls("Load Rewarded") == loads + 1);
}

TEST_CASE("The game opens although the mediation never starts") {
    Player player(Progress::AfterWins(2), {.Prepare = [] { Viewer::Mediation().Manner = Manner::Hangs; },
                                           .ExpectedErrors = {"The ad mediation does not answer"}});
    // The start must give up on the silent mediation within this time. Ads then count as not
    // ready, which is a refusal with a reason and not an error.
    CHECK(Engine::Clock::Get().RealTime < 9);
    AdSkippedReason reason{};
    CHECK(!Viewer::Manager().CanShowAd(AdPlacementType::Revive, reason));
    CHECK(reason == AdSkippedReason::AdNotReadyYet);
}

TEST_CASE("The mediation hears the player's own answer, however long that takes") {
    Player player(Progress::AfterWins(2),
                  {.Prepare = [] { Services::Script<Services::ConsentStandIn>().IsGdpr = true; },
                   .WaitsForFirstScreen = false});
    // The form is left open for eight seconds to show that no time limit answers in the player's
    // place.
    player.Wait(8);
    player.Tap("Don't allow");
    player.WaitForScene("Start");
    CHECK(AppLovinAdvertisementProvider::IsGdpr);
    CHECK(Viewer::Mediation().HasUserConsent == false);

    for (const bool allows : {true, false}) {
        const auto form = PrivacyFlow::RequestAdditionalPrivacyForm();
        player.Tap(allows ? "Allow" : "Don't allow");
        player.WaitUntil([&] { return form.IsCompleted(); }, "the form's end");
        CHECK(Viewer::Mediation().HasUserConsent == allows);
    }
}

TEST_CASE("Who moves to where consent is asked for, and refuses, is no longer allowed to the mediation") {
    bool isInEurope = false;
    // The callback holds isInEurope by reference and runs again on a restart, so changing the
    // variable before the restart is enough to move the player.
    Player player(Progress::AfterWins(2),
                  {.Prepare = [&] { Services::Script<Services::ConsentStandIn>().IsGdpr = isInEurope; },
                   .WaitsForFirstScreen = false});
    player.WaitForScene("Start");
    CHECK(Viewer::Mediation().HasUserConsent == true);
    isInEurope = true;
    player.Restart();
    player.Tap("Don't allow");
    player.WaitForScene("Start");
    CHECK(Viewer::Mediation().HasUserConsent == false);
    isInEurope = false;
    player.Restart();
    player.WaitForScene("Start");
    CHECK_MESSAGE(Viewer::Mediation().HasUserConsent == false, "a refusal goes with the player");
}

TEST_CASE("Ads that are switched on in the running game come without a new start") {
    // The leading space ties the match to the whole attribute name, not to the tail of a longer
    // one.
    const std::string on = " advertisement=\"true\"", off = " advertisement=\"false\"";
    Viewer player(PlainPlacements, [&] { EditConfig("Main/DefsConfig", on, off); });
    PublishConfig("Main/DefsConfig", off, on);
    // A published config is not taken up at once but with the controller's next update, so the
    // interval has to pass first.
    CHECK(!player.Ads().IsRewardedVideosAvailable());
    player.LetPass(Runtime::TimeSpan::FromSeconds(AdvertisementController::UpdateInterval));
    player.Wait(1);
    CHECK(player.Ads().IsRewardedVideosAvailable());
}

TEST_CASE("Ads go on after the game's state was rebuilt") {
    Viewer player(PlainPlacements);
    Player::State().Reload();
    player.Watch("video");
    CHECK(player.Answers == "+");
    CHECK(player.Ads().GetPlacementTotalWatchCount("video") == 1);

    REQUIRE(player.Ask("video"));
    Player::State().Reload();
    player.Wait(0.2);
    CHECK_MESSAGE(player.Answers == "+-", "an ad that went with the old state is answered too");
}

namespace {

// Two flags script this provider, and its other fields record what the wrapper passes on. ShowAd
// counts but does not call the finish action, so a caller that waited for an answer would not get
// one.
struct HouseAds : InHouseAdProvider {
    Engine::Task<> Init() override { co_return; }
    bool IsInitialized() const override { return true; }
    bool CanShowAd(AdType type, const std::string&) override { return HasAd && type != AdType::Banner; }
    bool ShouldShowNextAd(AdType) override { return IsItsTurn; }
    void ShowAd(AdType, FinishAction, const std::string&, const RewardItems&) override { ++Shown; }
    void SetAdSegment(const std::string& name, const std::string& value) override { Segment = name + value; }

    bool HasAd = true;
    bool IsItsTurn = false;
    int Shown = 0;
    std::string Segment;
};

}  // namespace

TEST_CASE("The maker's own ads come in their turn, and when the mediation has none") {
    Viewer player(PlainPlacements, {}, {"--flag", "ad_system=true"});
    const auto house = std::make_shared<HouseAds>();
    const auto provider = std::make_shared<AdSystemAdvertisementProviderWrapper>(
        std::make_shared<AppLovinAdvertisementProvider>(), house);
    player.Ads().UseProvider(provider);
    // The start is not awaited here; the short wait gives it time to finish before the first
    // request.
    provider->Init().Forget();
    player.Wait(0.2);

    provider->SetAdSegment("payer", "1");
    CHECK(house->Segment == "payer1");

    house->IsItsTurn = true;
    provider->ShowAd(AdType::RewardedVideo, nullptr, "video", {});
    CHECK(house->Shown == 1);
    CHECK(house->IsThirdPartyAdsAvailable);
    CHECK(!house->LatestError);

    house->IsItsTurn = false;
    player.Mediation().Manner = Manner::Fails;
    // A failed show uses up the loaded ad, so after one of each kind the mediation has none. The
    // count of the maker's own ads stays at 1, for it was not their turn and the mediation still
    // had something to show.
    for (const AdType type : {AdType::Interstitial, AdType::RewardedVideo}) {
        provider->ShowAd(type, nullptr, "video", {});
        player.Wait(0.4);
    }
    CHECK(house->Shown == 1);
    // HouseAds would accept a video here, since it refuses nothing but banners, yet the wrapper
    // offers none. Out of turn the maker's own ads fill in for an interstitial, not for a video.
    CHECK(!provider->CanShowAd(AdType::RewardedVideo, "video"));
    CHECK(provider->CanShowAd(AdType::Interstitial, "pause"));
    provider->ShowAd(AdType::Interstitial, nullptr, "pause", {});
    CHECK(house->Shown == 2);
    CHECK(house->LatestError.value().Code == "AdDisplayFailed");
}

TEST_CASE("The banner comes with the scene, makes way for a video, and stays away from who has paid") {
    Viewer player(PlainPlacements, [] { Viewer::Mediation().Manner = Manner::AnswersFromAnotherThread; },
                  {"--flag", "ad_system=true"});
    const Engine::Ref<Engine::SceneObject> safe = player.Find<BannerSafeRectAddon>()->Owner().Find(".");
    // 131.25 is scaled by 1536 / 1080 to 186.67; together with 12 and 24 the lower edge rises to
    // about 222.67.
    CHECK(safe->Transform.GetOffsetMin().Y == doctest::Approx(12 + 131.25 / 1080 * 1536 + 24));
    player.WaitFor("A banner would stand here");

    // The test runs anew from its first line for each subcase, so each begins with a banner that
    // has just made way for this video.
    player.Ask("video");
    CHECK(!player.Sees("A banner would stand here"));
    SUBCASE("it comes back") {
        player.Wait(3.6);
        CHECK(player.Sees("A banner would stand here"));
        CHECK(player.Ads().GetPlacementTotalWatchCount("banner") == 2);
    }
    SUBCASE("and for the testers' console") {
        player.Wait(3.6);
        for (const bool isOpen : {true, false}) {
            player.Ads().OnDebugPanelVisibilityChanged(isOpen);
            CHECK(player.Sees("A banner would stand here") == !isOpen);
        }
    }
    SUBCASE("not after a purchase") {
        // The time without ads begins while the video is still open. The banner must therefore
        // stay away when the video ends, and the room kept for it is given back.
        player.Ads().AddNoAdsTime(QL::TimeDelta::FromHours(1));
        player.Wait(3.6);
        CHECK(!player.Sees("A banner would stand here"));
        CHECK(safe->Transform.GetOffsetMin().Y == 0);
    }
}

TEST_CASE("Screens keep room for the banner from its first level on, and as long as it is there") {
    for (const char* condition : {"GreaterEquals", "Less"}) {
        CAPTURE(condition);
        Viewer player(
            Runtime::Format(R"(<placement name="banner" enabled="true" type="Banner" daily_limit="99">
                                             <progress_level condition="{0}" value="3"/></placement>)",
                            condition));
        const auto hasRoom = [&] {
            return player.Find<BannerSafeRectAddon>()->Owner().Transform.GetOffsetMin().Y > 0;
        };
        CHECK(hasRoom() == player.Sees("A banner would stand here"));
        // The player's level counts as 2 before this round and as 3 after it. GreaterEquals brings
        // the banner when the round is won. With Less it is there from the start, and it stays
        // although 3 is not less than 3.
        player.Tap("Level 3");
        player.SolveLevel();
        player.Tap("Collect");
        player.WaitForScene("Start");
        player.WaitFor("A banner would stand here");
        CHECK(hasRoom());
    }
}

TEST_CASE("A view takes the first look that it has for its placement's status") {
    Viewer player;
    Engine::SceneObject& object = *Engine::SceneObject::Create("Button");
    const auto image = object.AddComponent<Engine::Image>();
    const auto view = object.AddComponent<AdImageView>();
    view->Validate();
    // Both looks belong to the same status, so the first must win. Upgrade has a status without a
    // look, and for that the image is cleared.
    view->Items = {{AdStatus::FullyAvailable, "icons/ad"}, {AdStatus::FullyAvailable, "icons/lock"}};
    view->Init(AdPlacementType::Revive);
    CHECK(image->Sprite.ToString() == "icons/ad");
    view->Init(AdPlacementType::Upgrade);
    CHECK(!image->Sprite);

    const auto label = Engine::SceneObject::Create("Label")->AddComponent<Engine::Text>();
    const auto ink = label->Owner().AddComponent<AdTextMaterialView>();
    ink->Validate();
    Engine::Material faded = label->Material;
    faded.Name = "faded";
    // The look names its material, so the copy has to be registered under its new name before the
    // view can find it.
    Engine::Assets::Get().AddMaterial(faded);
    ink->Items = {{AdStatus::PlacementNotAvailable, "faded"}};
    // Upgrade has to come first: it puts the faded material on, and Revive, whose status has no
    // entry, then shows that the label keeps it.
    for (const AdPlacementType type : {AdPlacementType::Upgrade, AdPlacementType::Revive}) {
        ink->Init(type);
        CHECK(label->Material.Name == "faded");  // it keeps what it has for a status without a look
    }
}
