/*
 * Opens the debug console over a running game and checks what it covers, what it lists and how
 * option groups fill it. The first case follows the banner, the log and the catching of taps
 * through opening and closing. The second adds options to an empty group, works them by their
 * labels, then removes one and reloads the container.
 */
#include <algorithm>

#include "engine/objects/Console.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/debug/DebugTapCatcher.h"
#include "game/debug/Tester.h"
#include "game/debug/console/BaseDebugOptionsGroup.h"
#include "libs/cross_promo/AppDetect.h"

using namespace Rerorod;

namespace {

struct SomeOptions : BaseDebugOptionsGroup {};

}  // namespace

TEST_CASE("the console takes the place of the cheats and the banner, and shows the log") {
    Tester tester(
        Progress::AfterWins(Tester::Wins), {.Prepare = [] {
            // The placement goes in before the game starts, so that there is a banner to hide.
            EditConfig(
                "Main/AdsConfig", "<placements>",
                R"(<placements><placement name="banner" enabled="true" type="Banner" daily_limit="99"/>)");
        }});
    const std::string banner = "A banner would stand here";
    tester.Wait(1);
    Tester::State().AdvertisementController->ShowBanner();
    tester.WaitFor(banner);
    // The error has to be announced before it is logged.
    tester.ExpectError("Out of soup");
    Engine::Console::Error("Out of soup");
    tester.Press("Console");
    CHECK(Tester::Menu() == "Close console|Out of soup");
    CHECK(DebugTapCatcher::IsCatching());
    CHECK_FALSE(tester.Sees(banner));
    tester.Press("Close console");
    tester.WaitFor(banner);
    CHECK(Tester::Reads("V Show cheats V"));
    CHECK_FALSE(DebugTapCatcher::IsCatching());
}

TEST_CASE("a group keeps its options in the console") {
    Tester tester;
    tester.Press("Console");
    SomeOptions group;
    std::string done;
    bool isOn = false;
    int32_t size = 1;
    // An option without a name gets no button.
    group.AddOption("", [] {});
    group.AddOption("Stir", [&] { done += "old"; }, "Soup", 2);
    // The same name in the same group replaces the earlier option, so one "Stir" is left and it
    // adds "new".
    group.AddOption("Stir", [&] { done += "new"; }, "Soup", 2);
    group.AddOption<bool>("Lid", [&] { return isOn; }, [&](bool value) { isOn = value; }, "Soup", 1);
    group.AddOption<int32_t>("Pot", [&] { return size; }, [&](int32_t value) { size = value; });
    tester.Wait(0.1);
    // Lid has the number 1 and Stir 2, so Lid stands first although it was added later.
    CHECK(Tester::Gui().Buttons() ==
          std::vector<std::string>{"Close console", "Set Pot", "Lid: False", "Stir"});

    tester.Press("Stir");
    tester.Press("Lid: False");
    tester.Enter("Set Pot", "5");
    // Text that is no number leaves the value at 5.
    tester.Enter("Set Pot", "five");
    CHECK(done == "new");
    CHECK(Tester::Reads("Lid: True"));
    CHECK(Tester::Reads("Pot: 5"));

    group.RemoveOption("Stir", "Soup");
    tester.Wait(0.1);
    CHECK_FALSE(Tester::Reads("Stir"));

    // Reloading twice must not double anything: one container and one row for the app remain, and
    // the group's own options are gone.
    group.ReloadContainer();
    group.ReloadContainer();
    tester.Wait(0.1);
    CHECK(DebugConsole::Instance().OptionContainers().size() == 1);
    const std::string app = QL::AppDetect::AvailableAppIds().at(0);
    const std::string row = Runtime::Format("{0}: {1}", app, QL::AppDetect::IsAppInstalled(app));
    CHECK(std::ranges::count(Tester::Gui().Texts(), row) == 1);
    CHECK_FALSE(Tester::Reads("Pot"));
}
