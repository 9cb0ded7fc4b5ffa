#include "Contestant.h"
#include "Garden.h"
#include "engine/files/Resources.h"
#include "engine/ui/Image.h"
#include "game/cdn/Cdn.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/state/TimeController.h"
#include "game/screens/live_events/promo/SponsorAdView.h"
#include "game/screens/shop/icons/CrossPromoButton.h"
#include "services/Services.h"
#include "services/installed_apps/InstalledAppsStandIn.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;

TEST_CASE("Cross-promotion is off as shipped, even with a game to advertise") {
    Contestant player(Progress::AfterWins(10), {.Prepare = AdvertiseGarden});
    player.Wait(1);
    CHECK(!player.State().CrossPromoController->HasActivePromo());
}

TEST_CASE("A promo outlasts restarts on its way from the button to the reward") {
    AnalyticsRecorder analytics;
    Contestant player(Progress::AfterWins(10), analytics.Watch({.Arguments = {"--flag", "cross_promo=true"},
                                                                .Prepare = AdvertiseGarden}));
    const auto promo = [&] { return player.State().CrossPromoController->CurrentPromo(); };
    player.WaitFor("Promo/Picture");
    const Runtime::DateTime end = promo().EndDate;
    player.Restart(Runtime::TimeSpan::FromHours(1));
    CHECK(promo().EndDate == end);

    player.Tap("Promo");
    player.WaitFor("Content/Big");
    player.Tap("Try it");
    CHECK(Engine::Device::Shared().OpenedUrls.back() == "market://details?id=com.rerorod.garden");
    CHECK(analytics.Last("promo_click_play").EventProperties.Get("promo_id") == "garden");

    Services::Script<Services::InstalledAppsStandIn>().Packages = {"com.rerorod.garden"};
    player.WaitFor("Promo/Note/Reward");
    player.Restart();
    const int coins = player.Coins();
    player.Tap("Promo");
    player.CollectReward();
    CHECK(player.Coins() == coins + 70);
    CHECK(!player.Sees("Promo/Picture"));
}

TEST_CASE("A promo lasts no longer because the clock has gone back") {
    Contestant player(Progress::AfterWins(10),
                      {.Arguments = {"--flag", "cross_promo=true"}, .Prepare = AdvertiseGarden});
    player.WaitFor("Promo/Picture");
    const auto now = [] { return Player::State().TimeController->InterpolatedTime(); };
    const Runtime::DateTime past = now() - Contestant::FourYears();
    SUBCASE("between two runs") {
        player.Restart(past - now());
    }
    SUBCASE("in a running game") {
        ServerClock::Get().UtcNow = [past] { return past; };
        player.Wait(0.1);
    }
    const double daysLeft = (player.State().CrossPromoController->CurrentPromo().EndDate - now()).TotalDays();
    CHECK(daysLeft > 1.9);
    CHECK(daysLeft <= 2);
}

TEST_CASE("When two rewards wait, the button shows the game of each in its turn") {
    const auto advertiseTwo = [] {
        AdvertiseGarden();
        EditConfig("Main/ExternalPromoConfig", "</cross_promos>", R"(
            <cross_promo promo_id="pond" promo_project="Picnic" promo_url="market://details?id=com.rerorod.pond"
                         min_level="10" duration="2d" platforms="ios,google" action_type="Install">
                <rewards><reward name="Soft" type="Currency" value="5"/></rewards>
            </cross_promo></cross_promos>)");
        Engine::Resources& files = Engine::Resources::Shared();
        for (const char* name : {"CrossPromo/pond_window.svg", "CrossPromo/pond_button.svg"})
            files.Add(name, files.Bytes("Sales/sale_gift_background").value());
    };
    Contestant player(Progress::AfterWins(10),
                      {.Arguments = {"--flag", "cross_promo=true"}, .Prepare = advertiseTwo});
    const auto promos = [&] { return player.State().CrossPromoController; };
    for (const std::string game : {"garden", "pond"}) {
        player.WaitUntil([&] { return promos()->CurrentPromo().PromoId == game; }, "the promo");
        promos()->ApplyPromo();
        promos()->FakeAppInstall(promos()->CurrentPromo().PromoProject);
        player.WaitUntil([&] { return promos()->CurrentPromo().PromoId != game; }, "its end");
        player.Restart(Runtime::TimeSpan::FromHours(25));
    }

    player.WaitFor("Promo/Note/Reward");
    const auto picture = player.Find<CrossPromoButton>()->PromoImage;
    const auto first = picture->Sprite;
    player.Tap("Promo");
    player.CollectReward();
    CHECK(picture->Sprite != first);
    CHECK(picture->Sprite == promos()->PendingRewardPromoInfo().GetSprite("button"));
}

TEST_CASE("A new promo opens by itself, once") {
    Contestant player(Progress::AfterWins(11),
                      {.Arguments = {"--flag", "cross_promo=true"}, .Prepare = AdvertiseGarden});
    player.WaitFor("Try it");
    player.Restart(Runtime::TimeSpan::FromHours(1));
    player.WaitFor("Promo/Picture");
    player.Wait(3);
    CHECK(!player.Sees("Try it"));
}

TEST_CASE("Whoever tries the other game while this one is updated gets the reward") {
    Cdn cdn;
    cdn.ChangeConfigs(
        [](const std::string& text) { return Runtime::ReplaceAll(text, "<cross_promos/>", GardenPromo); });
    Launch launch = cdn.Client();
    launch.Arguments.insert(launch.Arguments.end(), {"--flag", "cross_promo=true"});
    bool hasTried = false;
    launch.Prepare = [&] {
        AddGardenPictures();
        if (hasTried) Services::Script<Services::InstalledAppsStandIn>().Packages = {"com.rerorod.garden"};
    };
    Contestant player(Progress::AfterWins(10), launch);
    TakeNewestConfigs(player);
    player.WaitFor("Promo/Picture");

    Engine::Files::Write(player.Folder / "configs.xml", "<root/>");  // a new version takes over no configs
    hasTried = true;
    player.Restart();
    TakeNewestConfigs(player);
    player.WaitFor("Promo/Note/Reward");
}

TEST_CASE("The chest offers its video, or says that there is no network") {
    Contestant player(Progress::AfterWins(20));
    player.CloseHuntWindow();
    player.WaitUntil(SponsorAdView::CanShowAd, "a video");
    SUBCASE("online") {
        player.Tap("Chest/Button");
        player.WaitFor("A gift for you");
    }
    SUBCASE("offline") {
        player.SetOnline(false);
        player.Wait(6);
        player.ExpectError("ERROR WINDOW CALLED");
        player.Tap("Chest/Button");
        player.WaitFor("No connection");
    }
}
