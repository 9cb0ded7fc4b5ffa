/*
 * Drives a game state through loading, saving, failures and passing time, and checks both its
 * memory and what lands in its folder. The first tests use a small state with two purse
 * controllers whose hooks report to static members: a test sets FailIn or OnCall beforehand and
 * reads Calls afterwards. Those tests call Reload before they touch a purse, and find out what was
 * really saved by loading a second state from the same folder. The later ones run the real
 * controllers in a simulated world, whose clock, focus and shared services they set by hand.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <functional>

#include "TestGame.h"
#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/PauseController.h"
#include "game/core/state/StateData.h"
#include "game/core/state/TimeController.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

struct Purse : BaseState {
    int32_t Coins = 0;
};
DESCRIBE(Purse, "Test.GamePurse") {
    type.base<BaseState>();
    type.member("Coins", &Purse::Coins);
}

/// Keeps coins on both sides, and fails in the hook that a test names.
class PurseController : public StateController<Purse, Purse> {
public:
    using StateController::StateController;

    // Static, so that a test can choose the failing hook before Reload makes the controllers. Both
    // purses share it, as does the extra state that Saved() loads.
    static inline std::string FailIn;
    static inline std::function<void(GameState& owner, const std::string& hook)> OnCall;
    static inline Texts Calls;

    int32_t& Coins() { return _state->Coins; }
    int32_t& DeviceCoins() { return _localState->Coins; }

    void Init() override { Call("Init"); }
    void PostInit() override { Call("PostInit"); }
    // Reports before the base class loads, so a failure in "Load" leaves the purse with its
    // default of 0 coins.
    void Load(std::shared_ptr<BaseState> state) override {
        Call("Load");
        StateController::Load(state);
    }
    void LocalLoad(std::shared_ptr<BaseState> state) override {
        Call("LocalLoad");
        StateController::LocalLoad(state);
    }
    void PostLoad() override { Call("PostLoad"); }
    void PostLocalLoad() override { Call("PostLocalLoad"); }
    void Update() override { Call("Update"); }
    void OnAppFocus(bool) override { Call("OnAppFocus"); }
    void OnAppPause(bool) override { Call("OnAppPause"); }
    void OnAppQuit() override { Call("OnAppQuit"); }

private:
    // Records the hook before anything can throw, so a failing hook still shows up in Calls. After
    // OnCall it reads just the static FailIn and its argument, no members, because OnCall may have
    // replaced this very controller through Reload.
    void Call(const std::string& hook) {
        Calls.push_back(hook);
        if (OnCall) OnCall(Owner, hook);
        if (hook == FailIn) throw Runtime::InvalidOperationException(hook);
    }
};

/// A game state with two purses only.
struct Purses : GameState {
    using GameState::GameState;
    PurseController* First = nullptr;
    PurseController* Second = nullptr;

protected:
    // The order here is the order in which the hooks run. Tests look at Second, so that they also
    // notice when a failure in the first purse stops the one behind it.
    void AddControllers() override {
        Add("first", First);
        Add("second", Second);
    }
};

struct PursesFixture : TestWorld {
    // The statics outlive a test, and doctest builds a new fixture for each pass through the
    // subcases, so what the last pass left is dropped here.
    PursesFixture() {
        PurseController::FailIn.clear();
        PurseController::OnCall = nullptr;
        PurseController::Calls.clear();
    }

    /// What another run of the program finds.
    std::pair<int32_t, int32_t> Saved() const {
        // The hooks of this second state also reach Calls and OnCall. A test that counts calls
        // must do so before it asks for Saved(), and one whose OnCall saves must reset it first.
        Purses other(Folder.Path);
        other.Reload();
        return {other.Second->Coins(), other.Second->DeviceCoins()};
    }

    Purses State{Folder.Path};
};

}  // namespace

TEST_CASE_FIXTURE(PursesFixture, "Controllers are called in their order, before and after loading") {
    State.Reload();
    // Leaves a save behind, so that the second Reload has something to load for both sides.
    State.Save(true);
    PurseController::Calls.clear();
    State.Reload();
    // A hook reaches both controllers before the next hook starts, and the device's state is
    // loaded before the player's.
    CHECK(PurseController::Calls == Texts{"Init", "Init", "PostInit", "PostInit", "LocalLoad", "LocalLoad",
                                          "Load", "Load", "PostLocalLoad", "PostLocalLoad", "PostLoad",
                                          "PostLoad"});
    CHECK_FALSE(State.IsFirstSession);
}

TEST_CASE_FIXTURE(PursesFixture, "Saves that nobody forces come every 30 seconds") {
    State.Reload();
    CHECK(State.IsFirstSession);
    State.Second->Coins() = 1;
    // Too early to write, so this returns false, but the request is remembered: after 31 seconds
    // Update alone writes it.
    CHECK_FALSE(State.Save(false));
    CHECK(Saved().first == 0);
    World.Run(31, 1);
    State.Update();
    CHECK(Saved().first == 1);

    State.Second->Coins() = 2;
    // The last write has just happened, so this request waits too. Each subcase below is a
    // separate pass that must bring the 2 to disk in its own way, and the checks at the end run
    // after each of them.
    CHECK_FALSE(State.Save(false));
    SUBCASE("the frame that comes after") {
        World.Run(31, 1);
        State.Update();
    }
    SUBCASE("or earlier, when the player leaves") {
        // Gaining focus and coming back from a pause do not write what is waiting; losing focus
        // does.
        State.OnAppFocus(true);
        State.OnAppPause(false);
        CHECK(Saved().first == 1);
        State.OnAppFocus(false);
    }
    SUBCASE("or when the program is paused") {
        State.OnAppPause(true);
    }
    SUBCASE("or ends") {
        State.OnAppQuit();
    }
    SUBCASE("even if a controller fails there") {
        PurseController::FailIn = "OnAppPause";
        // The exception still reaches the caller, yet the save must have been written.
        CHECK_THROWS_AS(State.OnAppPause(true), Runtime::InvalidOperationException);
    }
    SUBCASE("or a scene load frees memory") {
        CHECK(State.SaveIfNeeded());
    }
    PurseController::FailIn.clear();
    CHECK(Saved().first == 2);
    // Nothing is waiting any more, so there is nothing to write.
    CHECK_FALSE(State.SaveIfNeeded());
}

TEST_CASE_FIXTURE(PursesFixture, "A save that is asked for before the last one was read waits for it") {
    State.Reload();
    State.Second->Coins() = 7;
    State.Save(true);
    PurseController::OnCall = [](GameState& owner, const std::string& hook) {
        // At "Init" the saved 7 coins have not been loaded yet. Writing at this point would
        // replace them with 0, so the request has to wait until loading is over.
        if (hook == "Init") owner.Save(true);
    };
    State.Reload();
    PurseController::OnCall = nullptr;
    CHECK(State.Second->Coins() == 7);
    // The request was kept during the Reload and is carried out now.
    CHECK(State.SaveIfNeeded());
    CHECK(Saved().first == 7);
}

TEST_CASE_FIXTURE(PursesFixture, "A controller may have all of them replaced") {
    State.Reload();
    PurseController::Calls.clear();
    PurseController::OnCall = [](GameState& owner, const std::string& hook) {
        // Runs inside the first purse's Update, while the state is still going through its
        // controllers. The count of 1 shows that it stops there: neither the old second purse nor
        // the new ones are updated in this frame.
        if (hook == "Update") owner.Reload();
    };
    State.Update();
    CHECK(std::count(PurseController::Calls.begin(), PurseController::Calls.end(), "Update") == 1);
}

TEST_CASE_FIXTURE(PursesFixture, "What belongs together is saved together") {
    State.Reload();
    {
        const UnsaveGroup outer = State.BeginGroupSave();
        State.Second->Coins() = 1;
        {
            UnsaveGroup inner = State.BeginGroupSave();
            inner.Dispose();
            // Disposing twice, and the destructor after that, must count as one release. Otherwise
            // the inner group would end the outer one as well and IsUnsaveMode would be false
            // below.
            inner.Dispose();
        }
        CHECK(State.IsUnsaveMode());
        // Even a forced save is refused while a group is open. It is made up for when the outer
        // group goes out of scope, which is why Saved() finds the 1 right after the block.
        CHECK_FALSE(State.Save(true));
        CHECK_FALSE(State.SaveLocalOnly());
        CHECK_FALSE(State.SaveGlobalOnlyWithDocument());
        CHECK(Saved().first == 0);
    }
    CHECK(Saved().first == 1);
    CHECK(State.SaveGlobalOnlyWithDocument()->ControllerStates.Count() == 2);

    const CheatGroup cheat = State.BeginCheatGroup();
    CHECK(State.IsCheatMode());
}

TEST_CASE_FIXTURE(PursesFixture, "A controller that fails costs as little as possible") {
    State.Reload();
    State.Second->Coins() = 7;
    State.Second->DeviceCoins() = 8;
    State.Save(true);
    // Empties the log, so that the subcases see only what their own Reload reports.
    Log.Take();

    SUBCASE("the others are made ready all the same") {
        PurseController::FailIn = "Init";
        State.Reload();
        CHECK(State.Second->Coins() == 7);
        // One entry for each of the two purses: the first failure does not keep the second from
        // its Init, nor either from being loaded.
        CHECK(Log.Take() == Texts{"Exception: InvalidOperationException: Init",
                                  "Exception: InvalidOperationException: Init"});
    }
    SUBCASE("the device's save does not take the player's along") {
        PurseController::FailIn = "LocalLoad";
        State.Reload();
        CHECK_FALSE(State.IsFirstSession);
        CHECK(State.Second->Coins() == 7);
    }
    SUBCASE("the player's save does not take the device's along, and is kept aside") {
        PurseController::FailIn = "Load";
        State.Reload();
        // Without a usable player's save the state counts as a new player's, although the device's
        // 8 coins were loaded.
        CHECK(State.IsFirstSession);
        CHECK(State.Second->Coins() == 0);
        CHECK(State.Second->DeviceCoins() == 8);
        State.Save(true);
        // The second save must not push the new, empty state over the copy that was kept aside,
        // which still holds the 7 coins.
        State.Save(true);
        CHECK(Engine::Files::ReadText(Folder / "save.json.unusable").find("\"Coins\":7") !=
              std::string::npos);
    }
    SUBCASE("others miss a frame, not the next one") {
        PurseController::FailIn = "Update";
        PurseController::Calls.clear();
        CHECK_THROWS(State.Update());
        // The exception leaves Update at the first purse, so the second is not reached.
        CHECK(PurseController::Calls.size() == 1);
    }
}

TEST_CASE_FIXTURE(TestGame, "The instance lives with the running game and hears what happens to it") {
    GameState::TryCreate();
    CHECK(&GameState::Instance() == &State());
    // Has to be changed along with the number of controllers in the game.
    CHECK(State().GetStateControllers().Count() == 45);

    bool hasFocus = true;
    QL::EventManager::Subscribe<AppFocusChanged>(
        nullptr, {&hasFocus, "focus", [&](const AppFocusChanged& event) { hasFocus = event.Focus; }});
    World.SetFocus(false);
    CHECK_FALSE(hasFocus);

    State().ResetProfile();
    // Not forced, so no file appears yet. The run below brings it without a call to Update,
    // because here the world's frames drive the state.
    State().Save(false);
    CHECK_FALSE(Engine::Files::Exists(Folder / "save.json"));
    World.Run(31, 1);
    CHECK(Engine::Files::Exists(Folder / "save.json"));
}

TEST_CASE_FIXTURE(TestGame, "The game's clock starts from the device's date and goes by real time") {
    World.Clock.UtcNow = DateTime(2024, 5, 1, 12);
    // A controller that has loaded nothing answers with a fixed date, whatever the device's clock
    // says.
    CHECK(TimeController(State()).InterpolatedTime() == DateTime(2022, 5, 15, 8));
    State().Reload();
    const TimeController& clock = *State().TimeController;
    CHECK(clock.IsAvailable());
    CHECK(clock.InterpolatedTime() == DateTime(2024, 5, 1, 12));
    // Days since 1 January 1970: 19,723 up to the start of 2024, and 121 more up to 1 May.
    CHECK(clock.InterpolatedDay() == 19'844);
    CHECK((clock.HasValidState() && clock.TimeZoneInterpolatedDay() == 19'844));

    World.Clock.UtcNow = DateTime(2030, 1, 1);  // the player sets the device's clock
    // Neither the changed date nor a stopped time scale may matter: 600 seconds of frames lead
    // from 12:00 to 12:10.
    World.Clock.TimeScale = 0;
    World.Run(600);
    CHECK(std::abs((clock.InterpolatedTime() - DateTime(2024, 5, 1, 12, 10)).TotalSeconds()) < 0.01);

    // The frame that holds the time in the background counts once.
    World.SetFocus(false);
    // An hour in the background leads from 12:10 to 13:10. Were the next Update to add it again,
    // the hour would be 14.
    World.Clock.Advance(3600);
    World.SetFocus(true);
    CHECK(clock.InterpolatedTime().Hour() == 13);
    State().Update();
    CHECK(clock.InterpolatedTime().Hour() == 13);

    // A server time replaces the clock's own, without the step being added. Once it is gone, the
    // clock goes on from there by itself.
    ServerClock::Get().UtcNow = [] { return DateTime(2025, 1, 1); };
    World.Step(1);
    CHECK(clock.InterpolatedTime() == DateTime(2025, 1, 1));
    ServerClock::Get().UtcNow = nullptr;
    World.Step(1);
    CHECK(clock.InterpolatedTime() == DateTime(2025, 1, 1, 0, 0, 1));
}

TEST_CASE_FIXTURE(TestGame, "Testers shift the clock, players cannot") {
    Engine::Device& device = Engine::Device::Shared();
    TimeController& clock = *State().TimeController;
    const DateTime now = clock.InterpolatedTime();
    device.Profile.IsProduction = false;
    clock.AddHours(1);
    CHECK(clock.InterpolatedTime() - now == TimeSpan(0, 1, 0, 0));
    // Shifts add up: one hour forward and 24 back make -23 hours.
    clock.AddDays(-1);
    CHECK(clock.InterpolatedTime() - now == TimeSpan(0, -23, 0, 0));
    device.Profile.IsProduction = true;
    clock.Update();
    CHECK(clock.TimeCheatOffsetInSeconds() == 0);
    CHECK(clock.InterpolatedTime() == now);

    // Offsets are rounded to whole hours: 5.5 and 5.75 become 6, and -2.5 becomes -2.
    const std::pair<TimeSpan, int> zones[] = {
        {TimeSpan(0, 5, 30, 0), 6}, {TimeSpan(0, -2, -30, 0), -2}, {TimeSpan(0, 5, 45, 0), 6}};
    for (const auto& [offset, hours] : zones) {
        // The device keeps this function beyond the loop, so it holds its own copy of the offset.
        device.LocalTimeOffset = [offset = offset] { return offset; };
        clock.Update();
        CHECK(clock.TimeZoneTime() - clock.InterpolatedTime() == TimeSpan(0, hours, 0, 0));
    }
}

TEST_CASE_FIXTURE(TestWorld, "The game speaks a language that it knows") {
    using enum Engine::SystemLanguage;
    // English is the one language with texts here. They have to be in place before the game state
    // is created.
    Engine::Resources::Shared().Add("Configs/Locales/LocaleConfig_English.xml",
                                    R"(<root><locales><locale id="Days" text="{0}d"/></locales></root>)");
    GameState::TryCreate();
    LocaleController& locale = *GameState::Instance().LocaleController;
    CHECK(locale.CurrentLocaleCode() == "en");
    Log.Take();
    CHECK(locale.TranslateFormat("Days", 5) == "5d");
    CHECK(locale.TranslateWithFallback({"Missing", "Days"}) == "{0}d");
    // Falling back from "Missing" to "Days" is normal use and logs nothing.
    CHECK(Log.Take().empty());

    std::vector<Engine::SystemLanguage> languages;
    QL::EventManager::Subscribe<SettingsLanguageChanged>(
        nullptr, {&languages, "language", [&](const SettingsLanguageChanged& event) {
                      languages.insert(languages.end(), {event.PreviousLanguage, event.Language});
                  }});
    locale.SetCurrentLocale(Spanish);
    locale.SetCurrentLocale(English);
    // Two pairs of previous and new language. Spanish has no texts and ends up as English, coming
    // from Unknown; the second call goes from English to English and is still announced.
    CHECK(languages == std::vector{Unknown, English, English, English});
    CHECK(locale.Translate("Days") == "{0}d");
    // The resources are shared, so the added file must not stay for other tests.
    Engine::Resources::Shared() = {};
}

TEST_CASE_FIXTURE(TestGame, "The game is paused while anybody asks for it") {
    PauseController& pause = *State().PauseController;
    CHECK(PauseController::Instance() == &pause);
    std::vector<int> events;
    QL::EventManager::Subscribe<OnPauseChanged>(
        nullptr, {&events, "pause", [&](const OnPauseChanged& event) { events.push_back(event.IsPaused); }});
    // Only the addresses matter: they tell apart who asks for the pause.
    const int a = 0, b = 0;
    pause.UnpauseBy(&a);
    pause.PauseBy(&a);
    pause.PauseBy(&a);
    pause.PauseBy(&b);
    CHECK(pause.CurTimeScale() == 0);
    pause.UnpauseBy(&a);
    CHECK(pause.IsPaused());
    pause.UnpauseBy(&b);
    // The first UnpauseBy has nothing to take back and sends no 0. Asking twice does not count
    // twice either, as a single UnpauseBy ends both requests of a.
    CHECK(events == std::vector{1, 1, 0});

    World.Step(0.5);
    pause.SpeedUp();
    // Half a second at ten times the speed.
    CHECK(pause.CurDeltaTime() == 5);
    pause.PauseBy(&a);
    CHECK(pause.CurDeltaTime() == 0);
    pause.Clear();
    pause.SpeedUp();
    // SpeedUp switches back to normal here, so Clear took away the pause but not the speed.
    CHECK(pause.CurTimeScale() == 1);
    CHECK(events.size() == 4);

    Log.Take();
    State().Reload();
    CHECK(PauseController::Instance() == State().PauseController);
    const auto second = std::make_shared<PauseController>(State());
    CHECK(PauseController::Instance() == second.get());
    // The Reload before replaced the controller without a complaint. A second one beside a living
    // one is reported, but still becomes the instance.
    CHECK(Log.Take() == Texts{"Error: Another instance of PauseController already exists!"});
}
