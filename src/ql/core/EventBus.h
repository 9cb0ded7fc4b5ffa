#pragma once

#include "ql/core/EventHandler.h"

namespace QL {

/// Has the running game drop the subscriptions of destroyed watchers at scene loads, for as long as the
/// handler lives.
void LookAfter(const std::shared_ptr<EventHandler>& handler);

/// An event of one object, which offers the channel as a field: `EventBus<bool> OnPause;`, or `EventBus<>`
/// for an event that says nothing more. Main thread only.
template <class T = void>
class EventBus {
    using Argument = std::conditional_t<std::is_void_v<T>, std::nullptr_t, T>;

public:
    EventBus() = default;
    EventBus(const EventBus&) = delete;

    void Subscribe(const Watcher& watcher, EventAction<T> action) {
        LookAfter(_handler);
        _handler->Subscribe<T>(watcher, std::move(action));
    }
    void Unsubscribe(const EventAction<T>& action) { _handler->Unsubscribe<T>(action); }
    void Fire()
        requires std::is_void_v<T>
    {
        Deliver(nullptr);
    }
    void Fire(const Argument& argument)
        requires(!std::is_void_v<T>)
    {
        Deliver(&argument);
    }

    // The running game sees to these by itself now and then.
    void CleanUp() { std::shared_ptr(_handler)->CleanUp(); }
    void FixWatchers() { std::shared_ptr(_handler)->FixWatchers(); }

private:
    void Deliver(const void* argument) {
        const std::shared_ptr<EventHandler> handler = _handler;  // a subscriber may end the bus's owner
        handler->Fire(argument);
    }

    const std::shared_ptr<EventHandler> _handler = std::make_shared<EventHandler>(typeid(T));
};

}  // namespace QL
