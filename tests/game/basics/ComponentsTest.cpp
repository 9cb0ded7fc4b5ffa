/*
 * Runs the button lock, the immortal components, the internet watcher and the crash helper inside
 * a small engine world. Time moves only when a case calls Run or Step, so lock times and grace
 * periods are checked without waiting. Device and scene services are reached through process-wide
 * objects, whose hooks the cases replace, and the crash is left to a child process so that the
 * runner survives it.
 */
#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/device/Device.h"
#include "engine/scenes/Scenes.h"
#include "engine/ui/widgets/Button.h"
#include "game/basics/CustomCrashlyticsHelper.h"
#include "game/basics/ImmortalSingleton.h"
#include "game/common_ui/ButtonTemporaryLocker.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("a locked button comes back as it was") {
    const LogRecorder log;
    Engine::World world;
    const auto object = Engine::SceneObject::Create("Button");
    const auto button = object->AddComponent<Engine::Button>();
    const auto locker = object->AddComponent<ButtonTemporaryLocker>();
    locker->Button = button;

    // The second lock restarts the time instead of adding to it or being ignored: it comes at 0.5
    // and ends at 1.5, so the button is still locked at 1.4 and free at 1.6.
    locker->Lock(1);
    world.Run(0.5);
    locker->Lock(1);
    world.Run(0.9);
    CHECK_FALSE(button->Interactable);
    world.Run(0.2);
    CHECK(button->Interactable);

    // Unlock gives back the state found by Lock, so a button that was disabled before stays
    // disabled.
    button->Interactable = false;
    locker->Lock(1);
    locker->Unlock();
    CHECK_FALSE(button->Interactable);
    button->Interactable = true;
    world.Run(3);  // nothing is left of the lock
    locker->Unlock();
    CHECK(button->Interactable);
}

TEST_CASE("the first immortal component stays, others go") {
    struct Immortal : ImmortalSingleton<Immortal> {};
    Engine::World world;
    CHECK_FALSE(Immortal::Instance());

    const auto first = world.OpenScene("First");
    const auto immortal = Engine::SceneObject::Create("Immortal")->AddComponent<Immortal>();
    world.CloseScene(*first);
    world.OpenScene("Second");
    world.Step();
    CHECK(Immortal::Instance() == immortal);

    const auto second = Engine::SceneObject::Create("Another");
    second->AddComponent<Immortal>();
    // The duplicate takes its whole object with it, and at once: no Step comes between adding it
    // and this check.
    CHECK_FALSE(second);
    CHECK(Immortal::Instance() == immortal);
}

TEST_CASE("only a lasting loss of the internet is told") {
    struct Listener {
        void OnChanged(const InternetConnectionStatusChanged& event) {
            Told.push_back(event.InternetAvailable);
        }
        std::vector<bool> Told;
    };
    const LogRecorder log;
    Engine::World world;
    Listener listener;
    QL::EventManager::Subscribe<InternetConnectionStatusChanged>(&listener,
                                                                 {&listener, &Listener::OnChanged});
    auto reachability = Engine::NetworkReachability::NotReachable;
    // The hook refers to a local variable, so the shared device is replaced by a fresh one before
    // the case returns.
    Engine::Device::Shared().Reachability = [&] { return reachability; };
    // Taking the list and leaving an empty one makes each check see just the events of its own
    // span.
    const auto run = [&](Engine::NetworkReachability now, double seconds) {
        reachability = now;
        world.Run(seconds, 0.1);
        return std::exchange(listener.Told, {});
    };
    using enum Engine::NetworkReachability;
    using Told = std::vector<bool>;

    const InternetWatcher watcher;  // begins without internet
    CHECK(InternetWatcher::InNoInternetGracePeriod);
    // 4.8 seconds pass in silence and 0.4 more bring the event, which puts the limit between 4.8
    // and 5.2 seconds.
    CHECK(run(NotReachable, 4.8) == Told{});
    CHECK(run(NotReachable, 0.4) == Told{false});
    CHECK(run(NotReachable, 20) == Told{});
    CHECK(run(CarrierData, 0.2) == Told{true});
    CHECK(run(NotReachable, 3) == Told{});
    CHECK(run(LocalNetwork, 10) == Told{});  // the loss was not told, nor is its end
    CHECK(run(NotReachable, 6) == Told{false});
    Engine::Device::Shared() = Engine::Device();
}

TEST_CASE("a test crash ends the program") {
    const pid_t child = fork();
    if (child == 0) {
        close(STDERR_FILENO);
        std::signal(SIGABRT, SIG_DFL);  // the test runner's handler would report a failure
        const Engine::World world;
        CustomCrashlyticsHelper::ForceCrash();
        // Reached only if the crash call returns; the child then exits normally and the signal
        // check in the parent fails.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    CHECK(WIFSIGNALED(status));
    CHECK(WTERMSIG(status) == SIGABRT);
}

TEST_CASE("an immortal component hears of each scene that starts") {
    struct Counter : ImmortalSingleton<Counter> {
        void AfterLevelStarted() override { ++Starts; }
        int Starts = 0;
    };
    Engine::World world;
    const auto counter = Engine::SceneObject::Create("Counter")->AddComponent<Counter>();
    Engine::Scenes::Get().Build = [](const std::string&, Engine::SceneObject&) {};
    Engine::Scenes::Get().Load("Next", Engine::SceneMode::Single).Forget();
    world.Run(0.2);
    // A single load is requested, yet two starts are expected, so this is not a count of Load
    // calls.
    CHECK(counter->Starts == 2);
}
