#pragma once

#include "ql/core/EventHandler.h"

namespace QL {

/// How the parts of the game tell each other what happened. An event is a record of any type; whoever fires
/// one reaches all who subscribed to that type, at once and in the order of their subscription:
///
///     EventManager::Subscribe<LevelFinished>(this, {this, &Window::OnLevelFinished});
///     EventManager::Fire(LevelFinished{.Level = 7});
///
/// The watcher, given first, is the object whose end ends the subscription. All subscriptions end with the
/// running game. Main thread only.
class EventManager {
public:
    template <class T>
    static void Subscribe(const Watcher& watcher, EventAction<T> action) {
        HandlerOf(typeid(T)).template Subscribe<T>(watcher, std::move(action));
    }
    template <class T>
    static void Unsubscribe(const EventAction<T>& action) {
        if (EventHandler* handler = FindHandler(typeid(T))) handler->Unsubscribe<T>(action);
    }
    template <class T>
    static void Fire(const T& event) {
        if (EventHandler* handler = FindHandler(typeid(T))) handler->Fire(&event);
    }
    /// Somebody who just unsubscribed may still count.
    template <class T>
    static bool HasWatchers() {
        const EventHandler* handler = FindHandler(typeid(T));
        return handler && handler->HasWatchers();
    }
    /// Clears away at once what was given up; otherwise that happens every few seconds.
    static void CleanUp();

private:
    static EventHandler& HandlerOf(const std::type_info& event);
    static EventHandler* FindHandler(const std::type_info& event);
};

}  // namespace QL
