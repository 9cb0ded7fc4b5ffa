#include "engine/ui/BlurBehind.h"
#include "engine/ui/Text.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/PauseController.h"
#include "game/core/windows/BlockingForeground.h"
#include "game/core/windows/WindowBackground.h"
#include "game/core/windows/WindowDebugText.h"
#include "game/core/windows/WindowShowHideAnimation.h"
#include "game/events/WindowEvents.h"
#include "game/screens/boosters/BoosterRecommendationWindow.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/dialogs/ErrorWindow.h"
#include "game/screens/dialogs/ExitConfirmationWindow.h"
#include "game/screens/dialogs/NoInternetConnectionWindow.h"
#include "game/screens/dialogs/PrivacyPreviewWindow.h"
#include "game/screens/level/pause/PauseWindow.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardRewardWindow.h"
#include "game/screens/shop/offers/NoAdsOfferWindow.h"
#include "runtime/Describe.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

namespace {

using First = ExitConfirmationWindow;
using Second = PrivacyPreviewWindow;
using Third = NoInternetConnectionWindow;

struct UnlistedWindow : BaseWindow {};

struct Desk : QuietPlayer {
    template <class T>
    WindowController& Open() {
        Windows.ShowWindow<T>();
        Wait(0.5);
        return *Windows.GetActiveWindow<T>()->Controller();
    }
    bool IsVeiled() const { return static_cast<bool>(Find<WindowBackground>()); }

    WindowManager& Windows = WindowManager::Get();
};

}  // namespace

DESCRIBE(UnlistedWindow, "Tests.UnlistedWindow") {
    type.base<BaseWindow>();
}

TEST_CASE_FIXTURE(Desk, "A window makes way for the next one, and comes back when that hides") {
    WindowController& first = Open<First>();
    CHECK(IsVeiled());
    WindowController& second = Open<Second>();
    CHECK(first.IsSuspended());
    CHECK(!first.Owner().IsActive());

    const Engine::Promise<> shownAgain = first.Shown();
    second.Hide();
    CHECK(Windows.CurrentWindow() == &first);
    Wait(0.5);
    CHECK(shownAgain.IsResolved());
    CHECK(first.Owner().Transform.LocalScale.X == 1);

    first.SetCanBeHiddenByPlayer(false);
    TapAt({5, 5});
    first.SetCanBeHiddenByPlayer(true);
    TapAt({5, 5});  // at once
    CHECK(first.RegularHide());
    Wait(0.5);
    CHECK(!Windows.HasWindows());
    CHECK(!IsVeiled());
}

TEST_CASE_FIXTURE(Desk, "A double click beside a window leaves the one below open") {
    const WindowController& first = Open<First>();
    Open<Third>();
    for (int click = 0; click < 2; ++click) TapAt({5, 5});
    CHECK(Windows.CurrentWindow() == &first);
}

TEST_CASE_FIXTURE(Desk, "A window that ends below another one leaves that one on top") {
    WindowController& lowest = Open<First>();
    WindowController& middle = Open<Second>();
    SUBCASE("it has stayed in sight") {
        middle.CanBeSuspended = false;
        Open<Third>();
        middle.Hide();
    }
    SUBCASE("it is forced to") {
        ExpectError("Try to hide non-top window");
        Open<Third>();
        middle.HideForce();
    }
    Wait(0.5);
    CHECK(!Windows.HasWindow<Second>());
    CHECK(lowest.IsSuspended());
    PressBack();
    Wait(0.5);
    CHECK(!Find<Third>());
    CHECK(lowest.IsVisible());
}

TEST_CASE_FIXTURE(Desk, "A window that is asked for twice is open once") {
    SUBCASE("it has made way for another one") {
        const WindowController& first = Open<First>();
        Open<Second>();
        CHECK(&Open<First>() == &first);
        CHECK(first.IsVisible());
    }
    SUBCASE("its template is still on its way") {
        Windows.ClearWindowCache();
        int setUps = 0;
        for (int request = 0; request < 2; ++request) {
            Windows.ShowWindow<PauseWindow>([&](PauseWindow& window) {
                ++setUps;
                window.Controller()->Show();
            });
        }
        Wait(0.5);
        CHECK(setUps == 1);
    }
    Windows.TryToHideAllWindows();
    CHECK(!Windows.HasWindows());
}

TEST_CASE_FIXTURE(Desk,
                  "What the last scene asked for never opens, also when the next one asks for the same") {
    std::string asked;
    const auto ask = [&](const char* scene) {
        Windows.ShowWindow<PrestigeLeaderboardRewardWindow>([&asked, scene](auto&) { asked += scene; });
    };
    ask("last");  // its bundle is not open yet
    Windows.PrepareForSceneLoading();
    ask("next");
    Wait(0.5);
    CHECK(asked == "next");
}

TEST_CASE_FIXTURE(Desk, "A window that is to come later is not to be seen, and blocks nothing, until then") {
    Windows.ShowWindow<First>([](First& window) { window.Controller()->DelayedShow(1); });
    Wait(0.8);
    CHECK(!Find<First>());
    CHECK(!Windows.HasWindows());
    Wait(0.8);
    CHECK(Windows.GetActiveWindow<First>()->Controller()->IsVisible());
}

TEST_CASE_FIXTURE(Desk, "Requests wait until no window is open; each hears how it ended") {
    WindowController& first = Open<First>();
    const auto twin = Windows.ShowWindow<First>([](First&) { FAIL("It was set up again"); });
    const auto queued = Windows.ShowOrEnqueueSingleWindow<Second>();
    const auto dropped = Windows.ShowOrEnqueueSingleWindow<Third>();
    int calls = 0;
    for (int i = 0; i < 2; ++i) Windows.EnqueueCallback([&] { ++calls; });
    CHECK(!twin.Value());
    CHECK(!dropped.Value());
    CHECK(!Windows.EnqueueWindow<Second>().Value());

    first.Hide();
    Wait(0.5);
    CHECK(Windows.HasWindow<Second>());
    CHECK(!queued.IsSettled());
    CHECK(calls == 0);
    Windows.TryToHideAllWindows();
    Wait(0.5);
    CHECK(queued.Value());
    CHECK(calls == 2);
    CHECK(!Windows.HasWindows());
}

TEST_CASE_FIXTURE(Desk, "A scene takes its windows with it, and nobody waits for ever") {
    Engine::Promise<> hidden;
    const auto open = CommonWindowsHelper::ShowWindowAsync<First>([&](First& window) {
        hidden = window.Controller()->Hidden();
        window.Controller()->Show();
    });
    const auto queued = CommonWindowsHelper::ShowOrEnqueueSingleWindowAsync<Second>();
    CHECK(State().PauseController->IsPaused());
    const Engine::Ref<First> instance = Find<First>();

    Windows.OnSceneUnloaded();
    Wait(0.1);
    CHECK(!open.Result().Value());
    CHECK(!queued.Result().Value());
    CHECK(!hidden.IsSettled());
    CHECK(!Windows.HasWindows());
    CHECK(!IsVeiled());
    CHECK(instance->Owner().Transform.LocalScale.X == 1);
    CHECK(Open<First>().Window() == instance);
}

TEST_CASE_FIXTURE(Desk, "An action that opens its window again keeps what it has set up") {
    int calls = 0;
    CommonWindowsHelper::ShowWindow<First>([&](First& window) {
        CommonWindowsHelper::ShowThen(window, [&] {
            CommonWindowsHelper::ShowWindow<First>([&](First& again) {
                again.Init();
                CommonWindowsHelper::ShowThen(again, [&] { ++calls; });
            });
        });
    });
    Tap("Keep playing");
    Wait(1);
    CHECK(calls == 0);
    Tap("Quit");
    CHECK(!Engine::World::Get().IsPlaying());
    Wait(0.5);
    CHECK(calls == 1);
}

TEST_CASE_FIXTURE(Desk, "An animation that is cut short leaves the window in its place") {
    WindowController& window = Open<First>();
    window.HideForce();
    for (int start = 0; start <= static_cast<int>(StartAnimType::FadeUp); ++start) {
        CAPTURE(start);
        window.ShowHideAnimation->StartAnim = static_cast<StartAnimType>(start);
        window.ShowHideAnimation->EndAnim = static_cast<EndAnimType>((start + 1) % 7);
        window.Show();
        Wait(0.1);
        window.Hide();
        CHECK(!window.ShowHideAnimation->CanvasGroup->Interactable);
        Wait(0.1);
        window.Show(true);
        CHECK(window.IsVisible());
        CHECK(window.Owner().Transform.LocalScale.X == doctest::Approx(1));
        CHECK(window.Owner().Transform.AnchoredPosition == Engine::Vector2());
        CHECK(window.ShowHideAnimation->CanvasGroup->Alpha == 1);
        window.HideForce();
    }
}

TEST_CASE_FIXTURE(Desk, "The veil is there for whoever wants it") {
    SUBCASE("the first window, before the veil was loaded") {
        Windows.ClearWindowCache();
        Open<First>();
    }
    SUBCASE("again, above a window without it") {
        Windows.ShowWindow<First>([](First& window) {
            window.Controller()->WithBackground = false;
            window.Controller()->Show();
        });
        Open<Second>().HideForce();
        CHECK(!IsVeiled());
        Open<Second>();
    }
    CHECK(IsVeiled());
    CHECK(Find<Engine::BlurBehind>()->IsEnabled());
}

TEST_CASE_FIXTURE(Desk, "The screen is blocked also when the wish comes before the sheet that blocks it") {
    Windows.ClearWindowCache();
    Windows.SetScreenBlock(true);
    Wait(0.1);
    CHECK(Find<BlockingForeground>());
    Windows.SetScreenBlock(false);
    CHECK(!Find<BlockingForeground>());
}

TEST_CASE_FIXTURE(Desk, "What the manager has written for developers goes with the scene") {
    Open<First>();
    Engine::SceneObject& veil = Find<WindowBackground>()->Owner();
    const auto line = veil.AddComponent<WindowDebugText>()->Text = veil.AddComponent<Engine::Text>();
    Windows.SetDebugText("open:");
    Windows.AppendDebugText(" one");
    CHECK(line->Value == "open: one");
    Windows.OnSceneUnloaded();
    CHECK(line->Value.empty());
}

TEST_CASE_FIXTURE(Desk, "A window that is not cached serves until the next scene") {
    const auto open = [&] {
        Windows.ShowWindow<PauseWindow>();
        CHECK(Windows.HasWindows());
        Wait(0.5);
        const auto window = Windows.GetActiveWindow<PauseWindow>();
        window->Controller()->HideForce();
        return window;
    };
    Windows.ClearWindowCache();
    const Engine::Ref<PauseWindow> first = open();
    CHECK(open() == first);
    Windows.RefreshSceneRelatedWindows();
    CHECK(first.IsDestroyed());
}

TEST_CASE_FIXTURE(Desk, "Some windows are made before anybody asks for them") {
    const Engine::World& world = Engine::World::Get();
    CHECK(world.FindComponent<BoosterRecommendationWindow>(Engine::Inactive::Include));
    CHECK_FALSE(world.FindComponent<NoAdsOfferWindow>(Engine::Inactive::Include));
}

TEST_CASE_FIXTURE(Desk, "A window that cannot be loaded leads to an error, and that to a new start") {
    ExpectError("WindowContentSetup does not contain setup for type 'UnlistedWindow'");
    ExpectError("ERROR WINDOW CALLED Error in window initialization");
    CHECK(!Windows.ShowWindow<UnlistedWindow>().Value());
    WaitFor("Something boiled over");
    CHECK(!Sees("QA ONLY"));
    Tap("OK");
    WaitUntil([this] { return Scene() != "Start"; }, "the end of the main screen");
    WaitForScene("Start");
}

TEST_CASE_FIXTURE(Desk, "A set-up that fails leaves nothing on the screen") {
    CHECK_THROWS(Windows.ShowWindow<First>([](First&) { throw Runtime::Exception("No"); }));
    CHECK(!Find<First>());
    CHECK(Open<First>().IsVisible());
}
