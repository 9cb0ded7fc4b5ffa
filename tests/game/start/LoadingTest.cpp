/*
 * Checks the way from one scene to the next: the order of a load's events, the queue of loads
 * asked for meanwhile, and what follows a failure or a wrong target. LoadDiary listens to the
 * event bus and keeps what it hears, so the tests compare lists once the loads are over; it has to
 * exist before the load it is to record. BreakScene makes a scene fail on purpose. The later tests
 * take smaller parts by themselves: scene names, the time report, starters, the input block and
 * messages.
 */
#include <algorithm>

#include "engine/device/Device.h"
#include "engine/scenes/Scenes.h"
#include "game/core/context/MessageSystem.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/LevelController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/loading/LoadingWatcher.h"
#include "game/core/loading/SceneController.h"
#include "game/core/windows/BlockingForeground.h"
#include "game/events/SceneEvents.h"
#include "game/screens/scene/CommonStarter.h"
#include "game/screens/scene/InputBlocker.h"
#include "ql/core/EventManager.h"
#include "runtime/Text.h"
#include "support/Player.h"

using namespace Rerorod;

namespace {

LoadingService& Loading() {
    return *OrvantaContext::Instance().LoadingService;
}

/// Writes down the events of loads, and the values of the bar.
struct LoadDiary {
    LoadDiary() {
        Note<SceneBeforeLoading, StartDownloadBundles, SceneMainSceneLoaded, SceneInitialized,
             SceneInitializedPost, SceneLoadCompleted, SceneLoadCompletedPost, LoadFailed>();
        QL::EventManager::Subscribe<LoadingProgressChanged>(this, {this, &LoadDiary::OnProgress});
        // This event is subscribed to twice: Note records that it came, and this handler which
        // scene it was for.
        QL::EventManager::Subscribe<SceneLoadCompleted>(this, {this, &LoadDiary::OnCompleted});
    }

    // Subscribes to the given events one by one, each with its own instance of OnEvent, so that
    // Events shows the order in which they were fired.
    template <class... Event>
    void Note() {
        (QL::EventManager::Subscribe<Event>(this, {this, &LoadDiary::OnEvent<Event>}), ...);
    }
    template <class Event>
    void OnEvent(const Event&) {
        Events.push_back(Runtime::ShortTypeName<Event>());
    }
    void OnProgress(const LoadingProgressChanged& event) { Bar.push_back(event.NormalizedProgress); }
    void OnCompleted(const SceneLoadCompleted& event) { Scenes.push_back(event.SceneName.Value); }

    std::vector<std::string> Events;
    std::vector<std::string> Scenes;
    std::vector<float> Bar;
};

/// The scene of that name cannot be built, so many times.
void BreakScene(const std::string& broken, int times) {
    const auto build = Engine::Scenes::Get().Build;
    // Wraps the builder that was there and passes the other scenes on to it. The lambda is mutable
    // because it counts down its own copy of times: with 1, the first build throws and the second
    // goes through.
    Engine::Scenes::Get().Build = [=](const std::string& name, Engine::SceneObject& root) mutable {
        if (name == broken && times-- > 0) throw Runtime::IOException("The scene is broken");
        build(name, root);
    };
}

}  // namespace

TEST_CASE("a load tells of its stages in order, and those that are asked for meanwhile follow") {
    Player player(Progress::AfterWins(1));
    const LoadDiary diary;
    Loading().GoToStart();
    player.WaitForScene("Start");
    CHECK(
        Runtime::Join(" ", diary.Events) ==
        "SceneBeforeLoading StartDownloadBundles SceneMainSceneLoaded SceneInitialized SceneInitializedPost "
        "SceneLoadCompleted SceneLoadCompletedPost");
    CHECK(std::ranges::is_sorted(diary.Bar));
    // The bar runs from 0.6 to 0.8 in this load and may stand still but not fall back. Approx is
    // needed because a float does not hold these values exactly.
    CHECK(diary.Bar.front() == doctest::Approx(0.6));
    CHECK(diary.Bar.back() == doctest::Approx(0.8));

    // This starts the second load. The unknown Cellar is refused with an error and takes no place
    // in the queue, while GoToStart waits its turn, which gives Start, Level, Start.
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
    player.ExpectError("LoadScene: target scene '' is invalid!");
    Loading().LoadScene("Cellar");
    Loading().GoToStart();
    player.WaitUntil([&] { return diary.Scenes.size() == 3; }, "two more loads");
    CHECK(diary.Scenes == std::vector<std::string>{"Start", "Level", "Start"});
}

TEST_CASE("after a load that fails the player sees why, and gets to the main screen") {
    bool isOnline = true;
    // The test case runs once for each subcase. This one is empty because isOnline is already
    // true.
    SUBCASE("online") {}
    SUBCASE("offline") {
        isOnline = false;
    }
    Player player(Progress::AfterWins(1));
    if (!isOnline)
        Engine::Device::Shared().Reachability = [] { return Engine::NetworkReachability::NotReachable; };
    const LoadDiary diary;
    player.ExpectError("The scene is broken");
    player.ExpectError("ERROR WINDOW CALLED");
    // One failure is enough: the load that follows the error window has to find the scene whole
    // again.
    BreakScene("Start", 1);
    Loading().GoToStart();
    // Asked for while the failing load is under way. The diary must still end with Start alone, so
    // this request may not show up as a completed load of its own.
    Loading().GoEntryPoint();

    player.WaitFor("ErrorWindow");
    CHECK(diary.Events.back() == "LoadFailed");
    CHECK(player.Sees("No connection") == !isOnline);
    player.Tap("ErrorWindow/Buttons/Ok");
    player.WaitForScene("Start");
    player.Wait(1);
    CHECK(diary.Scenes == std::vector<std::string>{"Start"});
    // No half-built or leftover scene may remain beside the new one.
    CHECK(Engine::World::Get().Scenes().size() == 1);
}

TEST_CASE("what is no target is refused, and the game stays where it is") {
    Player player(Progress::AfterWins(1));
    player.ExpectError("LoadScene: target scene '' is invalid!");
    Loading().LoadScene("Cellar");
    // There are two kinds of refusal: an unknown name is logged and the call returns, while the
    // loading scene as a target throws.
    CHECK_THROWS_AS(Loading().LoadScene("Loading"), Runtime::ArgumentOutOfRangeException);
    CHECK(player.Scene() == "Start");

    player.ExpectError("KitchenStarter: Level is not launched properly");
    player.ExpectError("is null or invalid");
    // Level is a proper target, but StartLevel was not called, so the load begins and reports
    // errors on its way. The wait lets both expected errors come before the test ends.
    Loading().LoadScene("Level");
    player.WaitUntil([] { return !Loading().LoadingInProcess(); }, "the load's end");
}

TEST_CASE("a scene's name tells its type") {
    using enum SceneType;
    // The ending _Common outweighs the start of the name, so Start_Common is Common and not Start,
    // but Loading_Common remains Loading. Other endings, such as _Winter, leave the type as it is.
    const std::pair<const char*, SceneType> cases[] = {{"EmptyScene", EntryPoint},
                                                       {"Start_Winter", Start},
                                                       {"Start_Common", Common},
                                                       {"Loading_Common", Loading},
                                                       {"CrosswordsLevel", CrosswordsLevel}};
    for (const auto& [name, type] : cases) CHECK(SceneController::GetSceneType(name) == type);
    // Beginning with a known name is not enough: "Levels" is not Level.
    CHECK_THROWS_WITH(SceneController::GetSceneType("Levels"), "Unknown scene: 'Levels'");
    CHECK(SceneName{Kitchen, "Kitchen_Rido"}.GetRestaurantName() == "Rido");
}

TEST_CASE("the report of a load names each step once") {
    LoadingWatcher watcher;
    CHECK(watcher.ReportLoadingTimes() ==
          "Loading time report\nTotal time 0 sec\nAnything else is not tracked loading time");
    for (const char* step : {"a", "b", "a"}) watcher.StartStep(step);
    watcher.EndCurrentStep();
    // Splitting gives one part more than there are marks. Three starts of two different steps make
    // two entries and so three parts; an entry for each start would make four.
    CHECK(Runtime::Split(watcher.ReportLoadingTimes(), "step [").size() == 3);
}

namespace {

// Runs both phases one after the other and gathers the calls of its parts in one string: small
// letters for Init, capitals for PostInit.
struct TestStarter : CommonStarter<TestStarter> {
    void Init() override {
        InitComponents();
        PostInitComponents();
    }
    std::string Calls;
};

struct TestPart : BaseGameComponent<TestStarter> {
    int32_t RunOrder() const override { return Order; }
    void Init(TestStarter& starter) override {
        // The name is noted before the throw, so the string shows that b was called although it
        // failed.
        starter.Calls += Owner().Name;
        if (Owner().Name == "b") throw Runtime::Exception("b is broken");
    }
    void PostInit(TestStarter& starter) override { starter.Calls += Runtime::ToUpper(Owner().Name); }
    int32_t Order = 0;
};

}  // namespace

TEST_CASE("a starter sets its running components going by their order, whichever of them fails") {
    Player player(Progress::AfterWins(1));
    // c with order 1 comes first, then a and b, whose equal order leaves them as they were
    // created. d is disabled and left out. The failure of b stops neither the others nor its own
    // PostInit, hence "cabCAB".
    for (const auto& [name, order] : {std::pair("a", 5), {"b", 5}, {"c", 1}, {"d", 0}}) {
        const auto part = Engine::SceneObject::Create(name)->AddComponent<TestPart>();
        part->Order = order;
        part->SetEnabled(order > 0);
    }
    player.ExpectError("b is broken");
    // The starter is made last, when the parts have their order and are switched on or off.
    const auto starter = Engine::SceneObject::Create("starter")->AddComponent<TestStarter>();
    player.Wait(0.1);
    CHECK(starter->Calls == "cabCAB");
}

TEST_CASE("the screen stays blocked while any reason is left") {
    Player player(Progress::AfterWins(1));
    player.Wait(1);
    InputBlocker blocker;
    blocker.TryBlockInput(InputBlockSource::FinishRewardFlow);
    blocker.TryBlockInput(InputBlockSource::ShowEventRewardWindow);
    // One of two reasons is gone, so the foreground must still be there after the wait.
    blocker.TryUnblockInput(InputBlockSource::FinishRewardFlow);
    player.Wait(0.2);
    CHECK(player.Find<BlockingForeground>());
    blocker.TryUnblockInput(InputBlockSource::ShowEventRewardWindow);
    // No wait here: the foreground has to be gone as soon as the last reason is.
    CHECK_FALSE(player.Find<BlockingForeground>());
}

TEST_CASE("a message is found by its tag as by its key, and the last one counts") {
    MessageSystem messages;
    CHECK_FALSE(messages.GetMessage(MessageSystemTags::TotalLoadTime));
    // Added by its key as text and read by its tag, the message must be the same one. The second
    // time replaces the first.
    for (const char* time : {"3 s", "2 s"}) messages.AddMessage("TotalLoadTime", time);
    CHECK(messages.GetMessage(MessageSystemTags::TotalLoadTime) == "2 s");
}
