#include <cmath>

#include "engine/device/Device.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/TimeController.h"
#include "game/debug/Tester.h"
#include "game/debug/cheats/ads/AdvertisementCheatsSubMenu.h"
#include "game/debug/cheats/diagnostics/LogsCheatSubGroup.h"
#include "game/debug/cheats/live_events/CascadeEventCheatsSubGroup.h"
#include "game/debug/cheats/live_events/CrossPromoCheatsSubGroup.h"
#include "game/debug/cheats/live_events/TournamentCheatsSubGroup.h"
#include "game/debug/cheats/progress/PrestigeLeaderboardCheatsSubGroup.h"
#include "game/debug/cheats/progress/UpgradesCheatsSubGroup.h"
#include "game/debug/cheats/scenes/AllMetaCheatsGroup.h"
#include "game/debug/cheats/system/ConfigsCheatsSubGroup.h"
#include "game/debug/cheats/system/LocalesCheatsSubGroup.h"
#include "game/debug/cheats/system/VibrationCheatsSubGroup.h"
#include "game/events/ServiceEvents.h"
#include "libs/cross_promo/AppDetect.h"
#include "ql/core/EventManager.h"
#include "ql/log/LogUtility.h"

using namespace Rerorod;

namespace {

/// A row of a group, what is typed beside it, and a number of the game afterwards.
struct Cheat {
    std::string Group, Row;
    std::optional<std::string> Typed;
    std::function<double()> Read;
    double Expected;
};

void TryInTurn(Tester& tester, const std::vector<Cheat>& cheats) {
    for (const Cheat& cheat : cheats) {
        INFO(cheat.Row, " ", cheat.Typed.value_or(""));
        tester.Open(Runtime::Split(cheat.Group, ">"));
        cheat.Typed ? tester.Enter(cheat.Row, *cheat.Typed) : tester.Press(cheat.Row);
        tester.Settle();
        CHECK(cheat.Read() == doctest::Approx(cheat.Expected));
    }
}

GameState& Game() {
    return Player::State();
}

double Coins() {
    return Game().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
}

/// As it would be saved, without the clock.
std::string SavedAmounts() {
    return Runtime::Format(
        "{0} {1} {2} {3} {4} {5}", Coins(), Game().EnergyController->EnergyAmount(), Tester::Finished(),
        Game().LevelFontController->FontSize(), Game().AdvertisementController->PlayerEcpm(),
        Game().BoostersController->GetBoosterAmount(Game().BoostersController->GetBoosterTypes().at(1)));
}

}  // namespace

TEST_CASE("cheats change what they name") {
    Tester tester;
    const std::vector<BoosterType> boosters = Game().BoostersController->GetBoosterTypes();
    const auto lives = [] { return Game().EnergyController->EnergyAmount(); };
    const auto endlessMinutes = [] {
        return std::round(Game().EnergyController->GetEndlessEnergyDelta().Minutes());
    };
    const auto amountOf = [](BoosterType type) {
        return [type] { return Game().BoostersController->GetBoosterAmount(type); };
    };
    const auto isEndless = [] {
        return Game().BoostersController->IsEndlessBoosterActive(BoosterType::BookWorm);
    };
    const auto offset = [] { return Game().TimeController->TimeCheatOffsetInSeconds(); };
    const auto logsSales = [] {
        return QL::LogUtility::IsTagRequired(143) && QL::LogUtility::IsTypeRequired(QL::LogType::Log);
    };
    const auto reads = [](const char* text) { return [text] { return Tester::Reads(text); }; };
    const auto crashes = [] {
        return Services::Script<Services::CrashReportsStandIn>().CountCalls("Crash This is a test crash");
    };
    TryInTurn(
        tester,
        {
            {"Balance", "set money", "500", Coins, 500},
            {"Balance", "+1000", {}, Coins, 1500},
            {"Balance", "-100", {}, Coins, 1400},
            {"Balance", "-10000", {}, Coins, 0},
            {"Energy", "Set Energy Amount. Current 5", "8", lives, 8},
            {"Energy", "Set Energy Amount. Current 5", "2", lives, 2},
            {"Energy", "Lose All Energy", {}, lives, 0},
            {"Energy", "Add Endless Energy +1h", {}, endlessMinutes, 60},
            {"Energy", "Add Endless Energy +1m", {}, endlessMinutes, 61},
            {"Energy", "Complete All Endless Energy", {}, endlessMinutes, 0},
            {"Boosters",
             "Unlock All Boosters",
             {},
             [] { return Game().BoostersController->IsBoosterUnlocked(BoosterType::BookWorm); },
             true},
            {"Boosters", "Loose All Boosters", {}, amountOf(boosters.at(1)), 0},
            {"Boosters", "Add Booster (amount)", "7", amountOf(boosters.at(1)), 7},
            {"Boosters", Runtime::ToText(boosters.at(0)), {}, amountOf(boosters.at(0)), 0},
            {"Boosters", "Add Booster (amount)", "4", amountOf(boosters.at(0)), 4},
            {"Boosters", "BookWorm", {}, isEndless, false},
            {"Boosters", "Add Endless Booster (minutes)", "0", isEndless, false},
            {"Boosters", "Add Endless Booster (minutes)", "5", isEndless, true},
            {"Boosters", "Disable Endless Boosters", {}, isEndless, false},
            {"Reload Configs", "Reload Config", {}, reads("V Show cheats V"), true},
            {"Time", "+1 day", {}, offset, 86'400},
            {"Time", "-10 minutes", {}, offset, 85'800},
            {"Time", "Reset Cheat Offset", {}, offset, 0},
            {"Player Ecpm", "Set Rewarded ECPM", "2.5",
             [] { return Game().AdvertisementController->PlayerAdRewardEcpm(); }, 2.5},
            {"Player Ecpm", "Set Interstitial ECPM", "3",
             [] { return Game().AdvertisementController->PlayerInterstitialEcpm(); }, 3},
            {"Level Font", "Set custom size", "1.25", [] { return Game().LevelFontController->FontSize(); },
             1.25},
            {"Level Font", "Set custom number size", "0.5",
             [] { return Game().LevelFontController->NumberFontSize(); }, 0.5},
            {"Level Font", "Set custom letter width multiplier size", "2",
             [] { return Game().LevelFontController->LetterCellWidth(); }, 2},
            {"Country Info", "Change country", "BR",
             reads("Country: BR\nCountry info source: ManualOverride"), true},
            {"Country Info", "Change country", "", reads("Country: BR"), false},
            {"IAP", "Simulate RuStoreCountry: Disabled", {}, reads("Simulate RuStoreCountry: Enabled"), true},
            {"Advertisement", "InterstitialsTestMode: False", {}, reads("InterstitialsTestMode: True"), true},
            {"Tutorials", "Is enabled: True", {}, reads("Is enabled: False"), true},
            {"Logs", "Disable all logs", {}, logsSales, false},
            {"Logs", "Enable sales logs", {}, logsSales, true},
            {"Logs", "Log Only Errors", {}, logsSales, false},
            {"Logs", "Force Crash", {}, crashes, 1},
            {"Rate Window",
             "Force show dialogue window",
             {},
             [&] { return tester.Wait(1), tester.Sees("RateWindow"); },
             true},
        });
}

TEST_CASE("cheats move the player through levels and rounds, both ways") {
    Tester tester;
    const auto levelOfRound = [] {
        return Game().ProgressController->PrestigeController->CurrentPrestigeLevelIndex();
    };
    const auto round = [] { return Game().ProgressController->PrestigeRound(); };
    const auto cups = [] { return Game().CurrencyController->GetCurrencyValue(CurrencyType::Prestige); };
    const double coins = Coins();
    TryInTurn(tester, {{"Level", "Advance\nlevels", "3", Tester::Finished, Tester::Wins + 3}});
    CHECK(Coins() > coins);
    TryInTurn(tester, {
                          {"Level", "Advance\nlevels", "-2", Tester::Finished, Tester::Wins + 1},
                          {"Level", "Set\nlevel", "12", Tester::Finished, 12},
                          {"Prestige",
                           "StartPrestige",
                           {},
                           Tester::Finished,
                           1.0 * Game().BalanceController->GetLevelsCount(LevelHandlerType::Regular)},
                          {"Level", "Advance\nlevels", "3", levelOfRound, 3},
                          {"Level", "Advance\nlevels", "-1", levelOfRound, 2},
                          {"Level", "Advance\nlevels", "-9", levelOfRound, 0},
                          {"Prestige", "Advance Round", "2", round, 3},
                          {"Prestige", "Set Round", "0", round, 3},
                          {"Prestige", "Set Round", "7", round, 7},
                          {"Prestige>Prestige Leaderboard", "Add cups", "-1000", cups, 0},
                          {"Prestige>Prestige Leaderboard", "Add cups", "4", cups, 4},
                          {"Prestige>Prestige Leaderboard", "-10 cup(s)", {}, cups, 0},
                      });
    tester.Restart();
    CHECK(round() == 7);
}

TEST_CASE("a field refuses what is no fitting number, and says so") {
    Tester tester;
    int vibrations = 0;
    Engine::Device::Shared().Vibrate = [&](const std::vector<int>& pattern) {
        vibrations += pattern == std::vector{0, 400} ? 1 : 100;
    };
    const std::string before = SavedAmounts();
    for (const auto& [group, field] : {std::pair{"Balance", "set money"},
                                       {"Energy", "Set Energy Amount. Current 5"},
                                       {"Boosters", "Add Booster (amount)"},
                                       {"Boosters", "Add Endless Booster (minutes)"},
                                       {"Level", "Set\nlevel"},
                                       {"Level Font", "Set custom size"},
                                       {"Player Ecpm", "Set ECPM"},
                                       {"Vibration", "Play Pattern"}}) {
        tester.Show<AllMetaCheatsGroup>();
        tester.Open({group});
        for (const char* text : {"", "many", "NaN", "Infinity", "-5", "2000000000", "1e400", "1,,x"}) {
            INFO(std::string(field), ": ", std::string(text));
            tester.Enter(field, text);
            CHECK(Tester::Reads("This needs "));
            CHECK(SavedAmounts() == before);
        }
    }
    tester.Enter("Play Pattern", " 0 , 4 00");
    CHECK(vibrations == 1);
    CHECK_FALSE(Tester::Reads("This needs "));
}

TEST_CASE("the buttons for the ad network's ads say what they lack") {
    bool isOn = false;
    SUBCASE("switched off") {}
    SUBCASE("switched on") {
        isOn = true;
    }
    Launch launch;
    if (isOn) launch.Arguments = {"--flag", "ad_system=true", "--flag", "ad_network=true"};
    Tester tester(Progress::AfterWins(Tester::Wins), launch);
    tester.Open({"Advertisement"});
    tester.Press("Show Interstitial");
    tester.Wait(1);
    CHECK(tester.Sees("AdWindow") == isOn);
    CHECK(Tester::Reads("need the flags ad_system and ad_network") != isOn);
}

TEST_CASE("a reset forgets all but that ads are skipped") {
    Tester tester;
    tester.Open({"State"});
    tester.Press("Enable ads skipping");
    tester.Press("Reset All Progress Game");
    tester.WaitForScene("Level");
    tester.Wait(0.1);
    tester.Open();
    CHECK(Tester::Finished() == 0);
    CHECK(Tester::Reads("Disable ads skipping"));
}

TEST_CASE("events are pushed on from their menus") {
    const Progress inPrestige = Progress::AfterWins(Tester::EventWins).With([](GameState& state) {
        state.ProgressController->StartPrestige();
    });
    Tester tester(inPrestige, {.Date = Tester::EventDay});
    tester.Wait(2);
    tester.Show<PrestigeLeaderboardCheatsSubGroup>();
    CHECK(Tester::Reads("Is Active Event: True|Are Bots Generated: True"));
    tester.Press("Setup 'hard' group");
    CHECK(Tester::Reads("Current group: hard"));

    tester.Show<CascadeEventCheatsSubGroup>();
    CHECK(Tester::Menu().find("Advance stage") < Tester::Menu().find("event start check results"));
    tester.Press("Advance stage");
    CHECK(Tester::Reads("Stage Index: 1"));
    tester.Press("Reset active event progress");
    CHECK(Tester::Reads("Stage Index: 0"));
    tester.Enter("Add Items", "100000");
    CHECK(Tester::Reads("Current Active Event Was Completed"));
    tester.Press("Finish active event");
    CHECK_FALSE(Tester::Reads("Advance stage"));

    tester.Show<TournamentCheatsSubGroup>();
    tester.Enter("Add Items", "40");
    tester.WaitUntil([] { return Tester::Reads("PlayerScore: 40"); }, "the score");
    tester.Press("Regenerate bots");
    tester.Press("Reset Progress");
    CHECK(Game().TournamentController->CurrentPlayerScore() == 0);
}

TEST_CASE("a tester changes the group of an A/B test, and another variant brings its rows") {
    Tester tester(Progress::AfterWins(0), {.Prepare = [] {
                      EditConfig("Main/AbTestConfig", "enabled=\"false\"", "enabled=\"true\"");
                  }});
    tester.Open({"A/B Tests"});
    CHECK(Tester::Reads("ActiveTest: letter_size"));
    CHECK(Tester::Reads("letter_size. available groups: 2"));
    const std::string other = Game().AbTestController->IsGroupActive("letter_size_large")
                                  ? "letter_size_control"
                                  : "letter_size_large";
    tester.Press(other);
    CHECK(Game().AbTestController->ActiveTests().Get("letter_size") == other);

    tester.Enter("Set ua campaign", "spring");
    QL::EventManager::Fire(AbTestChangedVariant{});
    tester.Press("Force recheck rollout");
    CHECK(Tester::Reads("ua campaign: spring"));
    CHECK(Tester::Reads("[" + other + "]"));
}

TEST_CASE("the groups that no menu has work as well") {
    Tester tester(Progress::AfterWins(Tester::Wins), {.Arguments = {"--flag", "cross_promo=true"}});
    tester.Show<CrossPromoCheatsSubGroup>();
    CHECK(Tester::Reads("Current promo id: no promo|Current promo End Date: no date UTC"));
    const std::string app = QL::AppDetect::AvailableAppIds().at(0);
    tester.Press("Install Fake App " + app);
    tester.Press("Uninstall Fake App " + app);
    CHECK(Tester::Reads("Install Fake App " + app));

    tester.Show<LocalesCheatsSubGroup>();
    CHECK(Tester::Reads("[English]"));

    tester.Show<UpgradesCheatsSubGroup>();
    for (const char* label : {"Upgrade Recommended", "Upgrade All To Max Available", "Reset Upgrades"})
        tester.Press(label);

    const auto vibration = std::make_shared<VibrationCheatsSubGroup>();
    vibration->DrawIosGroup();
    tester.Show(vibration);
    tester.Press("Warning");

    using AdMenu = AdvertisementCheatsSubMenu;
    AdMenu::AdNetworkTestMode() = true;
    CHECK((Game().AdvertisementController->AdNetworkTestMode && !AdMenu::AdNetworkDebugMode()));
    CHECK(AdMenu::AdvertisementProvider().find("Provider") != std::string::npos);
    // The own network has no address here.
    CHECK(AdMenu::IsAdNetworkServiceAvailable() == "False");

    QL::LogUtility::ActiveTags().Add(RerorodLogTag::SalesManagement);
    LogsCheatSubGroup::StopLogFullSales();
    CHECK(!QL::LogUtility::IsTagRequired(RerorodLogTag::SalesManagement));

    ConfigsCheatsSubGroup::ResetProfile();
    CHECK(Tester::Finished() == 0);
}
