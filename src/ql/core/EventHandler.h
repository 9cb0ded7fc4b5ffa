#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/objects/Ref.h"
#include "runtime/Delegate.h"

namespace QL {

/// On whose behalf somebody subscribes. Once a watcher that is a scene object or component has been
/// destroyed, its subscriptions are dead; any other object, or null, watches for as long as it likes.
class Watcher {
public:
    Watcher(std::nullptr_t) {}
    template <class T>
    Watcher(const T* object) {
        if constexpr (std::is_base_of_v<Engine::Object, T>) {
            if (object) _life = LifeOf(*object);
        } else if constexpr (std::is_polymorphic_v<T>) {  // an interface that a component may offer
            if (const auto* found = dynamic_cast<const Engine::Object*>(object)) _life = LifeOf(*found);
        }
    }
    template <class T>
    Watcher(const Engine::Ref<T>& object) : Watcher(object.Get()) {}

    bool IsDestroyed() const { return _life && !_life->Alive; }

private:
    std::shared_ptr<const Engine::Life> _life;
};

/// A delegate that spares scene objects and components the taking part in their ownership, which would cost
/// most of an event's time: the frame keeps their memory, so a look at their life is enough.
template <class Signature>
class EventDelegate;
template <class... Args>
class EventDelegate<void(Args...)> : public Runtime::Delegate<void(Args...)> {
    using Delegate = Runtime::Delegate<void(Args...)>;

public:
    using Delegate::Delegate;

    template <std::derived_from<Engine::Object> Owner, class Class>
    EventDelegate(Owner* owner, void (Class::*method)(Args...))
        : Delegate(static_cast<const void*>(owner),
                   std::string_view(reinterpret_cast<const char*>(&method), sizeof(method)),
                   [owner, method, life = LifeOf(*owner)](Args... args) {
                       if (life->Alive) (owner->*method)(args...);
                   }) {}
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
    /// Drops the subscriptions of destroyed watchers.
    void FixWatchers();

private:
    struct Subscription {
        explicit Subscription(const QL::Watcher& watcher) : Watcher(watcher) {}
        virtual ~Subscription() = default;
        virtual void Call(const void* argument) const = 0;
        /// Both are subscriptions to the same event.
        virtual bool HasSameAction(const Subscription& other) const = 0;

        QL::Watcher Watcher;
        bool IsRemoved = false;
    };

    template <class T>
    struct TypedSubscription final : Subscription {
        TypedSubscription(const QL::Watcher& watcher, EventAction<T> action)
            : Subscription(watcher), Action(std::move(action)) {}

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
