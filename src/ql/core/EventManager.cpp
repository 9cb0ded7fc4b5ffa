/*
 * Keeps the handlers behind EventManager and the buses, and clears them while the game runs. Both
 * collections are parts of the world, and a shared base drives their clearing by a frame timer and
 * by scene loads. Events owns its handlers, one for each type, while Buses only watches handlers
 * that belong to their buses.
 */
#include "ql/core/EventManager.h"

#include <typeindex>

#include "engine/scenes/Scenes.h"
#include "ql/core/CustomTimer.h"
#include "ql/core/EventBus.h"
#include "runtime/OrderedMap.h"

namespace QL {

namespace {

/// Clears away what is dead: the subscriptions of destroyed watchers whenever a scene was loaded, those that
/// were given up every few seconds.
class Keeper {
public:
    explicit Keeper(float cleanUpInterval) : _timer(cleanUpInterval) {
        Engine::World::Get().OnPhase(Engine::FramePhase::Frame, {this, &Keeper::OnFrame});
        Engine::Scenes::Get().OnLoaded({this, &Keeper::OnSceneLoaded});
    }
    virtual ~Keeper() = default;

private:
    virtual void ForEach(const std::function<void(EventHandler&)>& action) = 0;
    void OnFrame() {
        if (_timer.DeltaTick()) ForEach([](EventHandler& handler) { handler.CleanUp(); });
    }
    void OnSceneLoaded(Engine::Scene&, Engine::SceneMode) {
        ForEach([](EventHandler& handler) { handler.FixWatchers(); });
    }

    CustomTimer _timer;
};

struct Events final : Keeper {
    Events() : Keeper(10) {}
    void ForEach(const std::function<void(EventHandler&)>& action) override {
        for (auto& [event, handler] : Handlers) action(*handler);
    }

    Runtime::OrderedMap<std::type_index, std::unique_ptr<EventHandler>> Handlers;
};

struct Buses final : Keeper {
    Buses() : Keeper(5) {}
    void ForEach(const std::function<void(EventHandler&)>& action) override {
        // Gathered first and removed after the loop, since removing an entry would disturb the
        // walk.
        std::vector<const EventHandler*> idle;
        for (const auto& [address, bus] : Handlers) {
            // Holds the handler through the action, which may destroy subscriptions and with them
            // the bus's owner.
            const std::shared_ptr<EventHandler> handler = bus.lock();
            if (handler) action(*handler);
            // A bus without subscriptions is forgotten too; its next Subscribe enters it again
            // through LookAfter.
            if (!handler || !handler->HasWatchers()) idle.push_back(address);
        }
        for (const EventHandler* address : idle) Handlers.Remove(address);
    }

    Runtime::OrderedMap<const EventHandler*, std::weak_ptr<EventHandler>> Handlers;
};

}  // namespace

void EventManager::CleanUp() {
    Engine::World::Get().Part<Events>().ForEach([](EventHandler& handler) { handler.CleanUp(); });
}

EventHandler& EventManager::HandlerOf(const std::type_info& event) {
    auto& handler = Engine::World::Get().Part<Events>().Handlers[event];
    // The map holds pointers, so a handler stays at its address when other events are added.
    if (!handler) handler = std::make_unique<EventHandler>(event);
    return *handler;
}

// Only looks and makes no handler: firing or unsubscribing does nothing where nobody has
// subscribed or no world exists.
EventHandler* EventManager::FindHandler(const std::type_info& event) {
    if (!Engine::World::Exists()) return nullptr;
    const auto* handler = Engine::World::Get().Part<Events>().Handlers.Find(event);
    return handler ? handler->get() : nullptr;
}

void LookAfter(const std::shared_ptr<EventHandler>& handler) {
    if (Engine::World::Exists()) Engine::World::Get().Part<Buses>().Handlers.Set(handler.get(), handler);
}

}  // namespace QL
