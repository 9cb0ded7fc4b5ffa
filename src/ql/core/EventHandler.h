#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/objects/Ref.h"
#include "runtime/Delegate.h"

namespace QL {

/// On whose behalf somebody subscribes. With the end of a scene object, a component or an object that shared
/// pointers own, its subscriptions are dead; any other object, or null, watches for as long as it likes.
class Watcher {
public:
    Watcher(std::nullptr_t) {}
    template <class T>
    Watcher(const T* object) {
        if (!object) return;
        if constexpr (std::is_base_of_v<Engine::Object, T>) {
            _life = LifeOf(*object);
        } else if constexpr (requires { object->weak_from_this(); }) {
            // None yet while the object is being made.
            if (const auto owned = object->weak_from_this(); !owned.expired()) _owned = owned;
        } else if constexpr (std::is_polymorphic_v<T>) {  // an interface that a component may offer
            if (const auto* found = dynamic_cast<const Engine::Object*>(object)) _life = LifeOf(*found);
        }
    }
    template <class T>
    Watcher(const Engine::Ref<T>& object) : Watcher(object.Get()) {}

    bool IsDestroyed() const { return _life ? !_life->Alive : _owned && _owned->expired(); }

private:
    std::shared_ptr<const Engine::Life> _life;
    std::optional<std::weak_ptr<const void>> _owned;
};

/// A delegate that knows who listens: another object may lie at the same address later. It spares scene
/// objects and components the taking part in their ownership, which would cost most of an event's time: the
/// frame keeps their memory, so a look at their life before the call is enough.
template <class Signature>
class EventDelegate;
template <class... Args>
class EventDelegate<void(Args...)> : public Runtime::Delegate<void(Args...)> {
    using Delegate = Runtime::Delegate<void(Args...)>;

public:
    using Delegate::Delegate;

    template <class Owner, class Class>
    EventDelegate(Owner* owner, void (Class::*method)(Args...)) : Delegate(owner, method), Listener(owner) {}
    template <std::derived_from<Engine::Object> Owner, class Class>
    EventDelegate(Owner* owner, void (Class::*method)(Args...))
        : Delegate(static_cast<const void*>(owner),
                   std::string_view(reinterpret_cast<const char*>(&method), sizeof(method)),
                   [owner, method](Args... args) { (owner->*method)(args...); }),
          Listener(owner) {}

    Watcher Listener = nullptr;
};

/// How a subscriber receives an event: numbers and flags by value, records by reference, or nothing at all.
template <class T>
struct EventSignature {
    using Type = void(std::conditional_t<std::is_scalar_v<T>, T, const T&>);
};
template <>
struct EventSignature<void> {
    using Type = void();
};
template <class T>
using EventAction = EventDelegate<typename EventSignature<T>::Type>;

/// All subscriptions to one event, in the order in which they came. Subscribers may subscribe, unsubscribe
/// and fire while the event is being delivered: who comes is called in the same delivery, who goes is not
/// called any more. An exception is logged, and the next subscriber is called.
class EventHandler {
public:
    explicit EventHandler(const std::type_info& event) : _event(event) {}
    EventHandler(const EventHandler&) = delete;

    /// One that is subscribed already stays as it is, with its first watcher.
    template <class T>
    void Subscribe(const Watcher& watcher, EventAction<T> action) {
        Add(std::make_unique<TypedSubscription<T>>(watcher, std::move(action)));
    }
    template <class T>
    void Unsubscribe(const EventAction<T>& action) {
        Remove(TypedSubscription<T>(nullptr, action));
    }
    /// The argument is the event's own type, or null where there is none.
    void Fire(const void* argument);

    /// Counts those who unsubscribed until the next clean-up, which ends every delivery.
    bool HasWatchers() const { return !_subscriptions.empty(); }
    void CleanUp();
    /// Drops the dead subscriptions.
    void FixWatchers();

private:
    struct Subscription {
        Subscription(const Watcher& watcher, const Watcher& listener)
            : _watcher(watcher), _listener(listener) {}
        virtual ~Subscription() = default;
        virtual void Call(const void* argument) const = 0;
        /// Both are subscriptions to the same event.
        virtual bool HasSameAction(const Subscription& other) const = 0;
        bool IsDead() const { return _watcher.IsDestroyed() || _listener.IsDestroyed(); }

        bool IsRemoved = false;

    private:
        const Watcher _watcher;
        const Watcher _listener;
    };

    template <class T>
    struct TypedSubscription final : Subscription {
        TypedSubscription(const Watcher& watcher, EventAction<T> action)
            : Subscription(watcher, action.Listener), Action(std::move(action)) {}

        void Call(const void* argument) const override {
            if constexpr (std::is_void_v<T>)
                Action();
            else
                Action(*static_cast<const T*>(argument));
        }
        bool HasSameAction(const Subscription& other) const override {
            return Action == static_cast<const TypedSubscription&>(other).Action;
        }

        EventAction<T> Action;
    };

    void Add(std::unique_ptr<Subscription> subscription);
    void Remove(const Subscription& like);
    Subscription* Find(const Subscription& like) const;

    const std::type_info& _event;
    std::vector<std::unique_ptr<Subscription>> _subscriptions;
    int _deliveries = 0;  // under way, one inside the other
};

}  // namespace QL
