/*
 * Pins down the order and the lifetime rules of event delivery, both for the global EventManager
 * and for single EventBus objects. Listeners append their letter to one shared string, and Fire
 * empties it, sends an event and returns it, so a result such as "abc" shows who was called, how
 * often and in which order. The hard cases change the subscriptions, or destroy the bus, while a
 * delivery is running.
 */
#include <doctest/doctest.h>

#include "engine/scenes/Scenes.h"
#include "ql/core/EventBus.h"
#include "ql/core/EventManager.h"
#include "support/LogRecorder.h"

using namespace QL;
using Engine::SceneObject;
using Engine::World;

namespace {

struct Told {
    int Number = 0;
};

// Shared by the tests of this file, so one that does not go through Fire has to clear it first.
std::string calls;

/// Notes its name when it is called, then does what the test asks of it.
struct Listener {
    explicit Listener(char name) : Name(name) {}
    void OnTold(const Told&) {
        calls += Name;
        if (Then) Then();
    }
    // Each call builds a new action. Unsubscribing works because actions are matched by object and
    // method, not by being the same instance.
    EventAction<Told> Action() { return {this, &Listener::OnTold}; }
    void Subscribe(const Watcher& watcher = nullptr) { EventManager::Subscribe<Told>(watcher, Action()); }
    void Unsubscribe() { EventManager::Unsubscribe<Told>(Action()); }

    char Name;
    std::function<void()> Then;
};

std::string Fire() {
    calls.clear();
    EventManager::Fire(Told{});
    return calls;
}

}  // namespace

TEST_CASE("an event reaches each subscriber once, in order, whatever the others do") {
    LogRecorder log;
    World world;
    Listener a('a'), b('b'), c('c'), d('d');
    CHECK(Fire() == "");
    // The second subscription of a is ignored, so it neither adds a call nor moves a to the end.
    for (Listener* listener : {&a, &b, &c, &a}) listener->Subscribe();
    CHECK(Fire() == "abc");

    SUBCASE("one that throws is logged, and the next one called") {
        b.Then = [] { throw Runtime::InvalidOperationException("no"); };
        CHECK(Fire() == "abc");
        CHECK(log.Take() ==
              Texts{"Exception: EventCallbackException: Failed to call event callback for Told"});
    }
    SUBCASE("who comes during the delivery is called in it, who goes is not") {
        // When a runs, b has not had its turn yet and loses it, while d is appended and still
        // reached by the same delivery.
        a.Then = [&] {
            b.Unsubscribe();
            d.Subscribe();
        };
        CHECK(Fire() == "acd");
        CHECK(Fire() == "acd");
    }
    SUBCASE("a delivery inside another passes nobody over") {
        a.Then = [&] {
            a.Then = nullptr;
            a.Unsubscribe();
            EventManager::Fire(Told{});
        };
        // The a comes from the outer delivery, the first "bc" from the inner one, and the second
        // "bc" from the outer one going on where it stopped.
        CHECK(Fire() == "abcbc");
        CHECK(Fire() == "bc");
    }
    SUBCASE("who goes twice and comes back stays, in the old place") {
        a.Unsubscribe();
        a.Unsubscribe();
        // Coming back before the next delivery revives the old entry. A new entry would give
        // "bca".
        a.Subscribe();
        CHECK(Fire() == "abc");
        CHECK(Fire() == "abc");
    }
    SUBCASE("the last one that went is forgotten with the next delivery") {
        for (Listener* listener : {&a, &b, &c}) listener->Unsubscribe();
        // Unsubscribing does not remove the entries at once, so they still count as watchers until
        // Fire has run.
        CHECK(EventManager::HasWatchers<Told>());
        CHECK(Fire() == "");
        CHECK_FALSE(EventManager::HasWatchers<Told>());
    }
}

TEST_CASE("a destroyed watcher hears nothing more, and leaves at the next scene load") {
    World world;
    EventBus<int> bus;
    std::string heard;
    const auto watcher = SceneObject::Create("watcher");
    Listener a('a'), b('b');
    a.Subscribe(watcher);
    bus.Subscribe(watcher, {&heard, "note", [&](int number) { heard += std::to_string(number); }});
    bus.Fire(1);
    CHECK(Fire() == "a");
    CHECK(heard == "1");

    watcher->Destroy();
    bus.Fire(2);
    CHECK(Fire() == "");
    CHECK(heard == "1");
    // Unlike an unsubscribed action, one whose watcher was destroyed stays in the list even after
    // a delivery has skipped it.
    CHECK(EventManager::HasWatchers<Told>());

    // The entry left by the dead watcher must not make this one look like a duplicate.
    a.Subscribe(&b);  // the same action on behalf of somebody else
    CHECK(Fire() == "a");
    a.Unsubscribe();
    // An empty builder lets the load finish without any scene content.
    Engine::Scenes::Get().Build = [](const std::string&, SceneObject&) {};
    Engine::Scenes::Get().Load("next").Forget();
    world.Run(0.1);
    CHECK_FALSE(EventManager::HasWatchers<Told>());
}

TEST_CASE("a new object hears events, even where a dead one lay in memory") {
    struct Controller : std::enable_shared_from_this<Controller> {
        void OnTold(const Told&) { calls += 'c'; }
    };
    World world;
    // Both rounds place their controller at the same address. If subscriptions were told apart by
    // address alone, the second controller would be taken for the dead first one and could be left
    // out.
    alignas(Controller) std::byte memory[sizeof(Controller)];
    for (int i = 0; i < 2; ++i) {
        // The deleter only runs the destructor, since the memory belongs to the array above and
        // must not be freed.
        const std::shared_ptr<Controller> controller(new (memory) Controller, &std::destroy_at<Controller>);
        EventManager::Subscribe<Told>(nullptr, {controller.get(), &Controller::OnTold});
        CHECK(Fire() == "c");
    }
}

TEST_CASE("a bus may end while it delivers") {
    World world;
    auto bus = std::make_unique<EventBus<>>();
    int count = 0;
    // The first subscriber destroys the bus, yet the second is still called. The delivery
    // therefore must not touch members of the bus after a callback.
    bus->Subscribe(nullptr, {&count, "end", [&] { bus.reset(); }});
    bus->Subscribe(nullptr, {&count, "count", [&] { ++count; }});
    bus->Fire();
    CHECK(count == 1);
    world.Run(11, 1);  // the periodic clean-up finds it gone
}

TEST_CASE("a lambda that comes back under its key is the new one, in the old one's place") {
    World world;
    EventBus<> bus;
    // A lambda cannot be compared, so the owner and the key identify it. That is why an action
    // with an empty text can unsubscribe "first" below.
    const auto say = [&](const char* key, std::string text) {
        return EventAction<void>(&bus, key, [text] { calls += text; });
    };
    bus.Subscribe(nullptr, say("first", "old "));
    bus.Subscribe(nullptr, say("second", "other"));
    bus.Unsubscribe(say("first", ""));
    bus.Subscribe(nullptr, say("first", "new "));
    calls.clear();
    bus.Fire();
    CHECK(calls == "new other");
}

TEST_CASE("what a subscription holds may unsubscribe others when it ends") {
    World world;
    Listener other('a');
    // A shared pointer runs its deleter even when it holds null, so this acts as a hook for the
    // moment when the last copy goes.
    std::shared_ptr<void> guard(nullptr, [&](void*) { other.Unsubscribe(); });
    EventManager::Subscribe<Told>(nullptr, {&world, "holder", [guard](const Told&) {}});
    // From here on the copy inside the subscribed lambda keeps the guard alive, so dropping that
    // subscription unsubscribes the other listener. The list is thus changed again while an entry
    // is being destroyed.
    guard.reset();
    other.Subscribe();
    EventManager::Unsubscribe<Told>({&world, "holder", [](const Told&) {}});
    EventManager::CleanUp();
    CHECK(Fire() == "");
    CHECK_FALSE(EventManager::HasWatchers<Told>());
}
