/*
 * Looks at the main screen, the windows its bars open, the questions and errors, and the lessons.
 * What a tap can reach is opened by tapping; the rest is called up through the window helpers, and
 * its stops are named "unused-" where no flow leads there. The cases change the running game
 * between looks, by taking lives, letting hours pass or setting a level, so the order of the steps
 * decides what each window shows.
 */
#include "Tourist.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/events/SceneEvents.h"
#include "game/screens/account/LanguageSelectionWindow.h"
#include "game/screens/dialogs/ForceUpdateWindow.h"
#include "game/screens/dialogs/NoInternetConnectionWindow.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "game/screens/room/upgrades/UpgradesPanel.h"
#include "ql/core/EventManager.h"

using Runtime::TimeSpan;

TEST_CASE("The main screen, and what its bars open") {
    Tourist tourist(Having(99'999, 2));
    tourist.State().PlayerInfoController->SetPlayerName("Wilhelmina Moss");
    tourist.Stop("room-early");
    tourist.Tap("TopBar/Avatar");
    tourist.Visit("profile");
    tourist.Tap("TopBar/Settings");
    tourist.Visit("settings");
    // The window is set up by Init inside the callback before its controller shows it, since no
    // button of the bars opens it here.
    CommonWindowsHelper::ShowWindow<LanguageSelectionWindow>([](LanguageSelectionWindow& window) {
        window.Init();
        window.Controller()->Show();
    });
    tourist.Visit("unused-language");

    tourist.Tap("TopBar/Lives");
    tourist.Visit("lives-full");
    // Taking 5 lives empties the supply that the stop before showed as full.
    tourist.State().EnergyController->DecreaseEnergyAmount(5);
    tourist.Tap("TopBar/Lives");
    tourist.Visit("lives-none");
    // Endless lives are given while the supply is still empty, so the next look shows that they
    // take precedence.
    tourist.State().EnergyController->AddEndlessEnergy(TimeSpan::FromMinutes(95));
    tourist.Tap("TopBar/Lives");
    tourist.Visit("lives-endless");

    // Stop is used for the tabs because it needs no window, whereas Visit would wait for one to
    // open.
    tourist.Tap("Bar/Teams");
    tourist.Stop("tab-locked", 0.5);
    tourist.Tap("Bar/Upgrades");
    tourist.Stop("tab-upgrades-empty");
}

TEST_CASE("Upgrades") {
    Tourist tourist(Having(50, 4));
    GameState& state = tourist.State();
    // The provider for regular levels is set before the manager is made, and the manager is
    // registered before the window and the panel are used.
    state.KitchenController->SetProvider(LevelHandlerType::Regular,
                                         std::make_shared<NormalKitchenConfigProvider>());
    const auto manager = std::make_shared<UpgradeManager>(state.ProgressController->MaxProgressLevel());
    state.ManagerResolver.AddManager(manager, nullptr);
    manager->ShowUpgradeWindow([] {});
    tourist.Visit("unused-upgrades");
    tourist.Find<UpgradesPanel>()->Init(true);
    tourist.Tap("Bar/Upgrades");
    tourist.Stop("unused-tab-upgrades");
}

TEST_CASE("Questions and errors") {
    // The case opens an error window on purpose, so the error text that goes with it is declared
    // as expected.
    Tourist tourist(Having(0, 2), {.ExpectedErrors = {"ERROR WINDOW CALLED"}});
    tourist.Wait(1);
    // With no window open, the back key brings up the question about quitting; the back press
    // inside Visit then dismisses it.
    tourist.PressBack();
    tourist.Visit("quit");
    SystemDialogs::ShowErrorWindow(ErrorWindowType::GameError, "");
    tourist.Visit("error");
    // The last argument picks the window: false tells of a missing connection, true of a missing
    // video.
    SystemDialogs::ShowNoInternetConnectionErrorWindow({}, false);
    tourist.Visit("no-connection");
    SystemDialogs::ShowNoInternetConnectionErrorWindow({}, true);
    tourist.Visit("no-video");
    CommonWindowsHelper::ShowWindow<NoInternetConnectionWindow>([](NoInternetConnectionWindow& window) {
        window.Setup({}, false);
        window.Controller()->Show();
    });
    tourist.Visit("offline");
    // Both helpers take a callback and share one signature, so pointers to them fit in one list.
    // The half second at the end of each round gives the window time to go before the next one is
    // shown.
    for (const auto& [name, show] : {std::pair{"tracking", &CommonWindowsHelper::ShowAttPreviewWindow},
                                     {"privacy", &CommonWindowsHelper::ShowPrivacyPreviewWindow}}) {
        show([] {});
        tourist.Stop(name);
        tourist.Tap("Continue");
        tourist.Wait(0.5);
    }
    // The result is not awaited, because the answer comes from the tap on "Not really" further
    // down, and waiting here would keep the test from reaching it.
    tourist.RoomWindows()
        .TryShowRateDialogWindow({.Id = "tour", .RateDialogueType = RateDialogueType::CustomWindowWithStore})
        .Forget();
    tourist.Stop("rate");
    tourist.Tap("Not really");
    tourist.Visit("rate-bad");
    SystemDialogs::ShowForceUpdateWindow("market://game", ForceUpdateReason::NewerVersionRecommended);
    tourist.Visit("update-advised");
    // Nothing follows this window, so it is left open.
    SystemDialogs::ShowForceUpdateWindow("market://game", ForceUpdateReason::DeprecatedClientVersion);
    tourist.Stop("update-needed");
}

TEST_CASE("The lessons of the main screen") {
    Tourist tourist(Having(120, 24), {.Prepare = CallPopupsOff});
    tourist.Wait(1);
    tourist.RoomWindows().ShowStartLevelWindow();
    tourist.Stop("unused-start-level", 2.5);
    // The lesson may or may not lie over the window here, so it is tapped away if it is seen.
    // Further down, WaitFor demands the same text.
    if (tourist.Sees("Tap to continue")) tourist.TapAt({540, 1200});
    tourist.Wait(0.5);
    tourist.PressBack();
    tourist.Wait(1);
    tourist.Tap("CandleLight/Info");
    tourist.Stop("booster-hint", 0.5);
    tourist.TapAt({540, 1200});
    // More than a day has to go by before the lesson about coins is awaited. The main screen is
    // not loaded anew, so the event that tells of a loaded scene is fired by hand.
    tourist.LetPass(TimeSpan::FromHours(25));
    QL::EventManager::Fire(SceneLoadCompleted{{{SceneType::Start, "Start"}, SceneType::Start}});
    tourist.WaitFor("Short of coins?");
    tourist.Stop("lesson-coins");

    // The level is set before the restart, so that the game comes up again with the lesson for it
    // still to be shown.
    tourist.State().ProgressController->Cheat_SetLevel({{"Rido"}, 14});
    tourist.Restart();
    tourist.Wait(1);
    tourist.RoomWindows().ShowStartLevelWindow();
    tourist.WaitFor("Tap to continue");
    tourist.Stop("unused-lesson-hard-level");
}
