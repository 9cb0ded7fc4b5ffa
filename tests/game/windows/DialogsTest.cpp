/*
 * Opens the game's dialogs one by one and checks which stay, which close and what their callers
 * hear. QuietPlayer presses and taps as a user would, while WindowManager tells what is open. The
 * waits of half a second between steps let a window finish opening or closing before the next
 * input or check.
 */
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "game/config/popups/PopupInfos.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/dialogs/ExitConfirmationWindow.h"
#include "game/screens/dialogs/ForceUpdateWindow.h"
#include "game/screens/dialogs/NoInternetConnectionWindow.h"
#include "game/screens/level/pause/PauseWindow.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/shop/PurchaseFailWindow.h"
#include "services/Sheet.h"
#include "support/AnalyticsRecorder.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

TEST_CASE("No press of the back key is lost, however short the frames are") {
    QuietPlayer player;
    Engine::World& world = Engine::World::Get();
    for (int press = 0; press < 6; ++press) {
        // Press and release both happen before any frame runs, so the key is no longer down when
        // the next frame looks.
        Engine::Input::Get().Press(Engine::Key::Back);
        Engine::Input::Get().Release(Engine::Key::Back);
        // Press number n gets n + 1 frames of 1/240 second. Presses with an even number open the
        // exit window and the others close it, so a lost press would turn all later results
        // around.
        for (int frame = 0; frame <= press; ++frame) world.Step(1.0 / 240);
        CHECK(WindowManager::Get().HasWindow<ExitConfirmationWindow>() == (press % 2 == 0));
        player.Wait(0.5);
    }

    Services::Sheet::Show({"A page of the phone", ""}).Forget();
    // The back key goes to the phone's page first. No window is open at this point, and none may
    // open because of it.
    player.PressBack();
    CHECK(!WindowManager::Get().HasWindows());
}

TEST_CASE("In a level the back key pauses, and goes on") {
    Player player(Progress::AfterWins(2));
    player.Tap("Level 3");
    player.WaitForPuzzle();
    player.PressBack();
    player.WaitFor<PauseWindow>();
    player.Wait(0.5);
    player.PressBack();
    CHECK(!WindowManager::Get().HasWindows());
}

TEST_CASE("Each error runs its own action once, and testers read its cause") {
    QuietPlayer player({.Arguments = {"--qa"}, .ExpectedErrors = {"ERROR WINDOW CALLED"}});
    // Each action adds its own letter, so the final string checks order and number at once: an
    // action that ran twice or was kept by a later window would show.
    std::string calls;
    SystemDialogs::ShowErrorWindow(ErrorWindowType::GameError, "Too hot", [&] { calls += "a"; });
    player.WaitFor("QA ONLY DEV INFO: Too hot. ERROR TYPE: GameError");
    player.Tap("OK");
    player.Wait(0.5);
    SystemDialogs::ShowNoInternetConnectionErrorWindow([&] { calls += "b"; }, true);
    player.WaitFor("No video right now");
    // Leaving with the back key must run the action just as the OK button does.
    player.PressBack();
    player.Wait(0.5);
    CommonWindowsHelper::ShowWindow<NoInternetConnectionWindow>([&](NoInternetConnectionWindow& window) {
        window.Setup([&] { calls += "c"; }, false);
        window.Controller()->Show();
    });
    player.WaitFor("No connection");
    player.Tap("OK");
    player.Wait(0.5);
    CHECK(calls == "abc");
}

TEST_CASE("Only a recommended update can be put off") {
    QuietPlayer player;
    bool isClosed = false;
    // This reason offers Later, which closes the window and tells the caller.
    SystemDialogs::ShowForceUpdateWindow("market://game", ForceUpdateReason::NewerVersionRecommended,
                                         [&] { isClosed = true; });
    player.Tap("Later");
    player.Wait(0.5);
    CHECK(isClosed);

    SystemDialogs::ShowForceUpdateWindow("market://game", ForceUpdateReason::DeprecatedClientVersion);
    player.Tap("Update");
    // The store is opened, but the window stays. Neither the back key nor hiding all windows may
    // remove it, since the player has no other way on.
    CHECK(Engine::Device::Shared().OpenedUrls == std::vector<std::string>{"market://game"});
    CHECK(!player.Sees("Later"));
    player.PressBack();
    WindowManager::Get().TryToHideAllWindows();
    CHECK(WindowManager::Get().HasWindow<ForceUpdateWindow>());
}

TEST_CASE("The previews of privacy and tracking let their caller go on") {
    QuietPlayer player;
    // Both functions take the same kind of callback, so one loop can try them through pointers.
    for (const auto show :
         {&CommonWindowsHelper::ShowAttPreviewWindow, &CommonWindowsHelper::ShowPrivacyPreviewWindow}) {
        bool goesOn = false;
        show([&] { goesOn = true; });
        player.Tap("Continue");
        // The caller goes on only after the window has had time to close, not at the tap itself.
        CHECK(!goesOn);
        player.Wait(0.5);
        CHECK(goesOn);
    }
}

TEST_CASE("A tracking preview that cannot open does not hold its caller up") {
    QuietPlayer player;
    // This preview stays open and so keeps the second from opening. The second caller must then be
    // called at once, within the call and without a wait.
    CommonWindowsHelper::ShowAttPreviewWindow({});
    player.Wait(0.5);
    bool goesOn = false;
    CommonWindowsHelper::ShowAttPreviewWindow([&] { goesOn = true; });
    CHECK(goesOn);
}

TEST_CASE("Without rewards no window opens, and without an offer the purchase fails") {
    QuietPlayer player;
    int calls = 0;
    // With an empty track the callback runs before the function returns, so a caller waiting for
    // the window to close is not left hanging.
    CommonWindowsHelper::TryShowCommonRewardWindow([&] { ++calls; }, RewardsTrack{});
    CHECK(calls == 1);
    CHECK(!WindowManager::Get().HasWindows());

    // A null offer must end in the failure window. The task is let go, and the wait below watches
    // for its result.
    std::make_shared<CommonWindowsHelper>()->RunSaleWindowFlow(nullptr, "test").Forget();
    player.WaitFor<PurchaseFailWindow>();
}

TEST_CASE("The rate window reports one verdict, whichever way it is left") {
    // Each case lists the buttons to tap in turn and the rating that must be reported; the bad
    // verdict takes two taps.
    const std::pair<std::vector<const char*>, const char*> cases[] = {
        {{"RateWindow/Close"}, "Skipped"}, {{"Not really", "Got it"}, "Bad"}, {{"Rate us"}, "Good"}};
    // Declared before the player, which is built from it, and therefore also destroyed after it.
    AnalyticsRecorder analytics;
    QuietPlayer player(analytics.Watch());
    const RateDialogueTriggerInfo trigger{.Id = "test",
                                          .RateDialogueType = RateDialogueType::CustomWindowWithStore};
    for (const auto& [taps, verdict] : cases) {
        // Cleared for each case, so that a count of one means one report from this window alone.
        analytics.Events.clear();
        WindowHelperHolder::RoomHelper()->TryShowRateDialogWindow(trigger, {}).Forget();
        for (const char* button : taps) player.Tap(button);
        player.Wait(0.5);
        REQUIRE(analytics.Count("rate_window") == 1);
        CHECK(analytics.Last("rate_window").EventProperties.Get("rating") == verdict);
    }
}

TEST_CASE("While the game quits, a scene's end leaves the windows alone") {
    QuietPlayer player;
    player.PressBack();
    // The quit must be announced before the scene unloads. From then on the unloading no longer
    // closes the open window.
    WindowManager::Get().OnApplicationQuit();
    WindowManager::Get().OnSceneUnloaded();
    CHECK(WindowManager::Get().HasWindow<ExitConfirmationWindow>());
}
