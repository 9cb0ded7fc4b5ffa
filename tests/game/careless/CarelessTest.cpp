#include <cstdlib>
#include <map>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/Camera.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "runtime/Text.h"
#include "support/Wanderer.h"

using namespace Rerorod;
using Engine::Vector2;
using Runtime::TimeSpan;

namespace {

/// Taps and drags anywhere, twice and too early, leaves and returns, resizes the window, loses the network,
/// sets the clock, and pulls the plug.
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
        // The next start settles what the store still holds, and hands over a gift that was not taken.
        const auto shop =
            std::dynamic_pointer_cast<PurchasesControllerState>(State().PurchasesController->Save());
        const bool isOwedMore = !shop->PendingPurchases.empty() || !shop->PendingFreePurchases.IsEmpty();
        Kill();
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
        FindPuzzle();
        const int won = LevelsWon();
        SolveLevel();
        WaitUntil([&] { return LevelsWon() == won + 1; }, "the level to count");
    }

private:
    using Amounts = std::map<std::string, int>;

    static Progress ProgressFor(int seed) {
        constexpr int wins[] = {59, 0, 35, 199, 3, 16, 120};
        return Progress::AfterWins(wins[seed % 7]);
    }

    static Launch LaunchFor(int seed) {
        Launch launch{
            .AsksForNotifications = true,
            .Date = Runtime::DateTime(2027, 1, 1 + seed % 28, 12, 0, 0, 0, Runtime::DateTimeKind::Utc)};
        if (seed % 3 == 2) launch.Arguments = {"--flag", "new_gameplay=true"};
        if (seed % 5 == 4)
            launch.Settings = R"(<settings><flags ad_system="true" cross_promo="true"/></settings>)";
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

    /// Coins and boosters, by the names that rewards have for them.
    static Amounts Owned() {
        Amounts amounts{{"Soft", State().CurrencyController->GetCurrencyValue(CurrencyType::Soft)}};
        for (const BoosterType type : State().BoostersController->GetBoosterTypes())
            amounts[Runtime::ToText(type)] = State().BoostersController->GetBoosterAmount(type);
        return amounts;
    }

    static Amounts OwnedOrEarned() {
        Amounts amounts = Owned();
        for (const RewardsTrack track :
             {RewardsTrack::General, RewardsTrack::AllPurchases, RewardsTrack::LiveEvents}) {
            for (const RewardItemInfo& reward : State().RewardsController->GetAllPendingRewardInfos(track)) {
                if (amounts.contains(reward.Name) && reward.Duration.IsZero())
                    amounts[reward.Name] += reward.Value;
            }
        }
        return amounts;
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
