#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <string_view>

namespace Runtime {

template <class Signature>
class Delegate;

/// A callable that can be compared: two delegates are equal when they name the same function of the same
/// object. That is how a subscription is found again. A lambda has no such identity, so it is given an owner
/// and a name. When the owner is managed by shared pointers, calling the delegate after the owner's end does
/// nothing; a delegate made in the owner's constructor lacks that guard, for there is no such pointer yet.
template <class Result, class... Args>
class Delegate<Result(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    Delegate(Result (*function)(Args...)) {
        if (!function) return;
        Remember(function);
        _call = function;
    }

    template <class Owner, class Class>
    Delegate(Owner* owner, Result (Class::*method)(Args...)) : _owner(owner), _life(LifeOf(owner)) {
        Remember(method);
        _call = [owner, method](Args... args) -> Result {
            return (owner->*method)(std::forward<Args>(args)...);
        };
    }

    template <class Owner, class Class>
    Delegate(const Owner* owner, Result (Class::*method)(Args...) const)
        : _owner(owner), _life(LifeOf(owner)) {
        Remember(method);
        _call = [owner, method](Args... args) -> Result {
            return (owner->*method)(std::forward<Args>(args)...);
        };
    }

    /// A lambda, known by its owner and a name that is unique within the owner.
    template <class Owner>
    Delegate(const Owner* owner, std::string_view name, std::function<Result(Args...)> function)
        : _owner(owner), _life(LifeOf(owner)), _call(std::move(function)) {
        const size_t hash = std::hash<std::string_view>()(name);
        Remember(hash);
    }

    explicit operator bool() const { return static_cast<bool>(_call); }
    Result operator()(Args... args) const {
        const Life alive = _life.lock();
        return alive || !IsGuarded() ? _call(std::forward<Args>(args)...) : Result();
    }

    /// An object at the address of one that has ended is another owner.
    bool operator==(const Delegate& other) const {
        return _owner == other._owner && _method == other._method &&
               (!IsGuarded() || !other.IsGuarded() || IsSame(_life, other._life));
    }
    const void* Owner() const { return _owner; }

private:
    template <class Key>
    void Remember(const Key& key) {
        static_assert(sizeof(Key) <= sizeof(_method));
        std::memcpy(_method.data(), &key, sizeof(Key));
    }

    using Life = std::shared_ptr<const void>;

    template <class Owner>
    static Life::weak_type LifeOf(const Owner* owner) {
        if constexpr (requires { owner->weak_from_this(); })
            return owner->weak_from_this();
        else
            return {};
    }
    static bool IsSame(const Life::weak_type& a, const Life::weak_type& b) {
        return !a.owner_before(b) && !b.owner_before(a);
    }
    bool IsGuarded() const { return !IsSame(_life, {}); }

    const void* _owner = nullptr;
    Life::weak_type _life;
    std::array<std::byte, 16> _method{};
    std::function<Result(Args...)> _call;
};

using Action = Delegate<void()>;

}  // namespace Runtime
