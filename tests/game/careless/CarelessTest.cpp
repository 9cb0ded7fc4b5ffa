#include <cstdlib>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/Camera.h"
#include "game/core/account/CloudController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "runtime/Text.h"
#include "support/Shopper.h"
#include "support/Wanderer.h"

using namespace Rerorod;
using Cloud = QL::BrainCloudAuthService;
using Engine::Vector2;
using Runtime::TimeSpan;

namespace {

/// Taps and drags anywhere, twice and too early, leaves and returns, resizes the window, loses the network,
/// sets the clock, and pulls the plug. Half of them can sign in and out as well, and have a slow bank.
class CarelessPlayer : public Wanderer {
public:
    explicit CarelessPlayer(int seed)
        : Wanderer(ProgressFor(seed), LaunchFor(seed), static_cast<uint64_t>(seed)) {
        // A name typed over one that is being checked; a double tap.
        AllowError("while previous request is in progress");
        AllowError("Can't start new ad");
        // Weeks after the plug was pulled at the store's sheet; a day away in the middle of a sale's video.
        AllowError("PendingPurchaseRemoveInfoException");
        AllowError("Can't find active state for sale");
        if (!HasLogins(seed)) return;
        AllowError("purchase is deferred");
        // The same once more, while the bank still thinks.
        AllowError("another transaction with same product id");
        AllowError("Transaction is already pending");
        AllowError("IAP failed right after start");
        AllowError("Facebook flow already in progress");  // a double tap
        // Whoever closes the provider's page.
        AllowError("login failed");
        AllowError("HandleFailedBrainCloudAuthentication");
        // Who leaves the profile without a network begins anew without the store, and may buy too early.
        AllowError("Init failed: no internet connection");
        AllowError("controller not ready");
        TestStore().Defers = true;
    }

    void FoolAround(double seconds) {
        for (double played = 0; played < seconds;) {
            if (!Engine::World::Get().IsPlaying()) Restart();
            DoSomething();
            const double pause = Dice.Next(3) == 0 ? Dice.NextDouble() * 2 : 0.04;
            Wait(pause);
            played += pause + 0.04;
            CheckAmounts();
        }
    }

    void KillAndCount() {
        const int won = LevelsWon();
        const Amounts before = OwnedOrEarned();
        const bool hadNoAds = State().AdvertisementController->IsEndlessNoAdsActive();
        // The next start settles what the store still holds, and hands over a gift that was not taken, also
        // the one for a login that has only just succeeded.
        const auto shop =
            std::dynamic_pointer_cast<PurchasesControllerState>(State().PurchasesController->Save());
        const bool isOwedMore = !shop->PendingPurchases.empty() || !shop->PendingFreePurchases.IsEmpty() ||
                                (Cloud::HasIdentity() && !State().CloudController->LoginRewardReceived());
        const bool leavesProfile = Cloud::NeedResetState() || Cloud::IsSigningOut();
        Kill();
        if (leavesProfile) return;
        CHECK(LevelsWon() == won);
        if (hadNoAds) CHECK(State().AdvertisementController->IsEndlessNoAdsActive());
        for (const auto& amount : OwnedOrEarned()) {
            CAPTURE(amount.first);
            CHECK(amount.second >= before.at(amount.first));
            if (!isOwedMore) CHECK(amount.second == before.at(amount.first));
        }
    }

    void WinALevel() {
        SetOnline(true);
        FindQuietPuzzle();
        const int won = LevelsWon();
        SolveLevel();
        WaitUntil([&] { return LevelsWon() == won + 1; }, "the level to count");
    }

private:
    static Progress ProgressFor(int seed) {
        constexpr int wins[] = {59, 0, 35, 199, 3, 16, 120};
        return Progress::AfterWins(wins[seed % 7]);
    }

    static bool HasLogins(int seed) { return seed % 2 == 1; }

    static Launch LaunchFor(int seed) {
        Launch launch{
            .AsksForNotifications = true,
            .Date = Runtime::DateTime(2027, 1, 1 + seed % 28, 12, 0, 0, 0, Runtime::DateTimeKind::Utc)};
        if (seed % 3 == 2) launch.Arguments = {"--flag", "new_gameplay=true"};
        if (seed % 5 == 4)
            launch.Settings = R"(<settings><flags ad_system="true" cross_promo="true"/></settings>)";
        if (HasLogins(seed)) {
            launch.Settings =
                R"(<settings IsLoginSupportingPlatform="true"><flags ad_system="true" anonymous_login="true"
                    facebook_login="true" google_login="true"/></settings>)";
            // The invitation would stand before the first screen.
            launch.Prepare = [] {
                EditConfig("Main/DefsConfig", "on_launch_reminder_start_level=\"10\"",
                           "on_launch_reminder_start_level=\"1000\"");
            };
        }
        return launch;
    }

    void DoSomething() {
        const int roll = Dice.Next(100);
        if (roll < 55) return TapSomeButton(roll < 12 ? 2 : 1);
        if (roll < 70) return Engine::Input::Get().Tap(Somewhere());
        if (roll < 82) return Drag({Somewhere(), Somewhere(), Somewhere(), Somewhere()});
        if (roll < 91) return PressBack();
        if (roll < 92)
            return Engine::Device::Shared().Profile.Screen.Resize(Dice.Next(400, 2000), Dice.Next(900, 2400));
        if (roll < 94) return Type("<b>{0} ü");
        if (roll < 96) return SetOnline(Dice.Next(3) != 0);
        if (roll == 96) TestStore().ApproveDeferred();
        Leave();
        if (roll == 99) Engine::Clock::Get().UtcNow += TimeSpan::FromHours(Dice.Next(-100, 100));
        ComeBack(TimeSpan::FromMinutes(roll == 98 ? Dice.Next(3000) : 1));
    }

    void TapSomeButton(int times) {
        const Engine::Ref<Engine::SceneObject> button = SomeButton();
        if (!button) return;
        const Vector2 place = PlaceOf(*button);
        for (int i = 0; i < times; ++i) {
            Engine::Input::Get().Tap(place);
            if (Dice.Next(2) == 0) Wait(0.03);
        }
    }

    Vector2 Somewhere() { return Engine::ScreenSize() * Vector2{Dice.Range(0, 1), Dice.Range(0, 1)}; }

    void SetOnline(bool isOnline) {
        if (!isOnline) AllowError("ERROR WINDOW CALLED");  // "No connection"
        using enum Engine::NetworkReachability;
        Engine::Device::Shared().Reachability = [=] { return isOnline ? LocalNetwork : NotReachable; };
    }

    static void CheckAmounts() {
        REQUIRE(State().EnergyController->EnergyAmount() >= 0);
        for (const auto& amount : Owned()) REQUIRE_MESSAGE(amount.second >= 0, amount.first);
    }
};

}  // namespace

// ORVANTA_SEEDS="100 200" plays those from 100 up to 200, each for at least five minutes of the game.
TEST_CASE("A careless player breaks nothing, and one who pulls the plug loses nothing") {
    const char* wish = std::getenv("ORVANTA_SEEDS");
    const std::vector<std::string> range = Runtime::Split(wish ? wish : "0 3", " ");
    for (int seed = std::stoi(range.at(0)); seed < std::stoi(range.at(1)); ++seed) {
        SUBCASE(("seed " + std::to_string(seed)).c_str()) {
            CarelessPlayer player(seed);
            for (int round = 0; round < (wish ? 5 : 1); ++round) {
                player.FoolAround(wish ? 60 : 35);
                player.WinALevel();
                player.FoolAround(player.Dice.NextDouble() * 30);
                player.KillAndCount();
            }
            if (wish) MESSAGE("Played for ", static_cast<int>(player.SecondsPlayed()), " seconds");
        }
    }
}
