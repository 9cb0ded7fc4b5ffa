/*
 * Drives the frame loop by hand and checks what hangs on it: callbacks for updates, menus, pauses
 * and shutdown, singletons, timers, periodic actions and the freeing of memory. Most tests create
 * a World, register a Probe or a lambda that counts its calls, advance the time by fixed steps and
 * compare the counts. Several callbacks throw, remove others or destroy their owner on purpose,
 * because the rest must still be called.
 */
#include <doctest/doctest.h>

#include "engine/debug/DebugGui.h"
#include "ql/core/ApplicationUtils.h"
#include "ql/core/CustomTimer.h"
#include "ql/core/EngineContext.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/core/MemoryManager.h"
#include "ql/core/SingleInstance.h"
#include "ql/log/ExtendedInfo.h"
#include "support/LogRecorder.h"

using namespace QL;
using Engine::SceneObject;
using Engine::World;

namespace {

// Fail serves to show that one callback's exception does not keep the next from its turn.
struct Probe {
    void Count() { ++Calls; }
    void Note(bool flag) { Flags += flag ? '1' : '0'; }
    void Fail() { throw Runtime::InvalidOperationException("no"); }

    int Calls = 0;
    std::string Flags;
};

class Music : public SingleBehaviour<Music> {
public:
    int Inits = 0;

private:
    void Init() override { ++Inits; }
};

}  // namespace

TEST_CASE("whether the game runs cannot be told before it is set up") {
    // Without a world the argument is the answer. Afterwards it no longer matters: a running world
    // gives true despite false, and one that has quit gives false despite true.
    CHECK(ApplicationUtils::IsPlaying(true));
    World world;
    CHECK(ApplicationUtils::IsPlaying(false));
    world.Quit();
    CHECK_FALSE(ApplicationUtils::IsPlaying(true));
}

TEST_CASE("a singleton is found in an open scene, or made once on an object that lasts") {
    World world;
    CHECK_FALSE(Music::HasInstance());
    // Neither of these two questions may create the singleton, or the "found" case would start
    // with two.
    CHECK_FALSE(Music::SafeInstance());

    SUBCASE("found") {
        const auto own = SceneObject::Create("Jukebox")->AddComponent<Music>();
        CHECK(&Music::Instance() == own.Get());
        // Init runs only for an instance that Instance() made itself, not for a component that it
        // found.
        CHECK(Music::Instance().Inits == 0);
    }
    SUBCASE("made") {
        Music& first = Music::Instance();
        CHECK(&Music::Instance() == &first);
        CHECK(first.Inits == 1);
        CHECK(first.Owner().Name == "[Music]");
        first.Owner().Destroy();
        CHECK_FALSE(Music::HasInstance());
        // The count is 1 and not 2 because this is a new object with its own counter.
        CHECK(Music::Instance().Inits == 1);
    }
    // Runs after both subcases, so a singleton that was found must lie in the persistent scene
    // just like one that was made.
    CHECK(&Music::Instance().Owner().Scene() == &world.PersistentScene());
}

TEST_CASE("plain objects hear of frames, pauses, focus and the end") {
    Engine::ConsoleRecorder console;
    Probe probe;
    {
        World world;
        EngineContext& context = EngineContext::Instance();
        context.AddUpdateCallback({&probe, &Probe::Fail});
        context.AddUpdateCallback({&probe, &Probe::Count});
        // Update callbacks are not checked for duplicates: registered twice, Count runs twice a
        // frame. Removing it takes away one entry, so the next frame raises the count from 2 to 3.
        context.AddUpdateCallback({&probe, &Probe::Count});
        world.Step();
        CHECK(probe.Calls == 2);
        context.RemoveUpdateCallback({&probe, &Probe::Count});
        world.Step();
        CHECK(probe.Calls == 3);
        CHECK(console.Count(LogType::Exception) == 2);

        context.OnPause.Subscribe(nullptr, {&probe, &Probe::Note});
        context.OnFocus.Subscribe(nullptr, {&probe, &Probe::Note});
        context.OnQuit.Subscribe(nullptr, {&probe, &Probe::Count});
        context.AddDestroyCallback({&probe, &Probe::Count});
        world.SetPaused(true);
        world.SetFocus(false);
        world.SetPaused(false);
        // In order: paused gives 1, focus lost gives 0, resumed gives 0.
        CHECK(probe.Flags == "100");
    }
    // The end of the world adds one call for quitting and one for the destruction to the 3 from
    // before. The probe is declared outside the block because it has to outlive the world.
    CHECK(probe.Calls == 5);
}

TEST_CASE("plain objects draw menus") {
    World world;
    EngineContext& context = EngineContext::Instance();
    Engine::DebugGui& gui = Engine::DebugGui::Get();
    Probe probe;
    const Runtime::Action menu{&probe, "menu", [&] {
                                   if (gui.Button("Add", {})) probe.Count();
                               }};
    // A null callback is accepted and must not disturb the drawing.
    context.AddOnGuiCallback(nullptr);
    context.AddOnGuiCallback(menu);
    // The button has to be drawn once before it can be clicked; the click is then answered by the
    // drawing of the next step.
    world.Step();
    gui.Click("Add");
    world.Step();
    CHECK(probe.Calls == 1);
    context.RemoveOnGuiCallback(menu);
    world.Step();
    CHECK_FALSE(gui.IsShown("Add"));
}

TEST_CASE("a callback is still called in the frame in which another one removes it or ends the owner") {
    Probe probe;
    MBCallback callbacks;
    callbacks.AddUpdateCallback({&probe, "end", [&] {
                                     callbacks.RemoveUpdateCallback({&probe, &Probe::Count});
                                     callbacks.Destroy();
                                 }});
    callbacks.AddUpdateCallback({&probe, &Probe::Count});
    callbacks.AddDestroyCallback({&probe, "note", [&] { probe.Note(true); }});
    callbacks.Update();
    callbacks.Update();
    // The first Update still calls Count although it was just removed, and the second no longer
    // does.
    CHECK(probe.Calls == 1);
    // Destroy does not empty the lists: "end" runs again in the second Update, and its Destroy
    // calls the note a second time.
    CHECK(probe.Flags == "11");
}

TEST_CASE("a timer gives one turn a tick and keeps the rest") {
    CustomTimer timer(1.0f);
    std::string turns;
    // Reaching the interval exactly gives no turn, it has to be exceeded. The sum goes 1.0 (no),
    // 3.5 (turn, 2.5 left), 2.6 (turn, 1.6 left), 1.7 (turn, 0.7 left), 0.8 (no).
    for (const float delta : {1.0f, 2.5f, 0.1f, 0.1f, 0.1f}) turns += timer.Tick(delta) ? '1' : '0';
    CHECK(turns == "01110");
}

TEST_CASE("an updater calls its action in game time, even after a failure") {
    LogRecorder log;
    World world;
    int calls = 0;
    const auto run = [&](double seconds) {
        // Steps of 0.125 are exact in binary, so they add up to whole seconds without rounding
        // errors.
        world.Run(seconds, 0.125);
        return std::exchange(calls, 0);
    };

    IntervalAsyncUpdater updater([&] {
        ++calls;
        throw Runtime::InvalidOperationException("no");
    });
    updater.Start();
    // The first call happens inside Start, before any frame has run.
    CHECK(std::exchange(calls, 0) == 1);
    CHECK(run(3) == 3);
    // One entry for the call in Start and three for the seconds after it: a failure is logged and
    // the loop goes on.
    CHECK(log.Take().size() == 4);
    updater.Start();
    // One call at once and three in the run. A first loop left running would add its own calls.
    CHECK(run(3) == 4);  // one loop, begun anew
    world.Clock.TimeScale = 0;
    CHECK(run(3) == 0);
    world.Clock.TimeScale = 1;
    updater.Stop();
    CHECK_FALSE(updater.IsActive());
    CHECK(run(3) == 0);

    std::unique_ptr<IntervalAsyncUpdater> ending;
    // The last number is a delay before the first call, so nothing happens up to 4.875 seconds.
    // The action then destroys its own updater, and although the interval is one second no further
    // call follows.
    ending = std::make_unique<IntervalAsyncUpdater>(
        [&] {
            ++calls;
            ending.reset();
        },
        1.0f, 5.0f);
    ending->Start();
    CHECK(run(4.875) == 0);
    CHECK(run(5) == 1);
    // A NaN interval is refused in the constructor.
    CHECK_THROWS_AS(IntervalAsyncUpdater([] {}, std::nanf("")), Runtime::ArgumentException);
}

TEST_CASE("memory is not freed again right after a shortage, unless it is urgent") {
    LogRecorder log;
    World world;
    world.Run(20, 1);
    MemoryManager& memory = MemoryManager::Instance();
    std::string calls;
    memory.RegisterForBeforeMemoryWarning([](bool) { throw Runtime::InvalidOperationException("no"); });
    memory.RegisterForBeforeMemoryWarning([&](bool force) { calls += force ? '1' : '0'; });
    CHECK(memory.TrySafeClearMemory(false));
    world.WarnLowMemory();
    CHECK_FALSE(memory.TrySafeClearMemory(false));
    CHECK(memory.TrySafeClearMemory(true));
    world.Run(10, 1);
    CHECK(memory.TrySafeClearMemory(false));
    // The digits are the plain request, the low memory warning, which counts as urgent, the forced
    // request and the plain one ten seconds later. The refused request leaves no digit, because
    // handlers are not called for it.
    CHECK(calls == "0110");
    // The throwing handler is logged once for each of the four clearings and does not stop the
    // handler after it.
    CHECK(log.Take().size() == 4);
}

TEST_CASE("a crash report keeps the values that could be computed") {
    Engine::ConsoleRecorder console;
    const ExtendedInfo info{{{"a", "own"}},
                            {{"a", [] { return std::string("other"); }},
                             {"b", []() -> std::string { throw Runtime::InvalidOperationException("no"); }},
                             {"c", [] { return std::string("computed"); }}}};
    const ExtendedInfo applied = ExtendedInfo::ApplyMainThreadKeys(info);
    CHECK(applied.IndependentKeyValues ==
          Runtime::OrderedMap<std::string, std::string>{{"a", "own"}, {"c", "computed"}});
    CHECK(applied.MainThreadKeyValues.IsEmpty());
    CHECK(console.Count(LogType::Error) == 2);
}

TEST_CASE("a callback may end a holder that a plain object owns") {
    auto holder = std::make_unique<MBCallback>();
    Probe probe;
    // This destroys the holder during its own Update, yet Count is still called, so the loop
    // cannot depend on the holder's members.
    holder->AddUpdateCallback({&probe, "end", [&] { holder.reset(); }});
    holder->AddUpdateCallback({&probe, &Probe::Count});
    holder->Update();
    CHECK(probe.Calls == 1);
}

TEST_CASE("only adding a callback makes the engine's context") {
    World world;
    Probe probe;
    // Removing from a context that does not exist must not create one merely to find nothing in
    // it.
    EngineContext::RemoveUpdateCallbackSafe({&probe, &Probe::Count});
    CHECK_FALSE(EngineContext::HasInstance());
    EngineContext::AddUpdateCallbackSafe({&probe, &Probe::Count});
    world.Step();
    EngineContext::RemoveUpdateCallbackSafe({&probe, &Probe::Count});
    world.Step();
    CHECK(probe.Calls == 1);
}

TEST_CASE("a single instance can be made anew") {
    struct Single : SingleInstance<Single>, Probe {};
    World world;
    Single::Instance().Count();
    Single::RecreateInstance();
    // The counter belongs to the instance, so 0 proves that the old object was replaced.
    CHECK(Single::Instance().Calls == 0);
}

TEST_CASE("an updater without an action does nothing") {
    LogRecorder log;
    World world;
    // A null action is allowed: starting and updating neither throw nor log.
    IntervalAsyncUpdater updater(nullptr);
    updater.Start();
    updater.Update();
    CHECK(log.Take().empty());
}
