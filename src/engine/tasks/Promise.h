#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "runtime/Exception.h"

namespace Engine {

/// The part of a promise that needs no template: who waits, and whether it failed.
class PromiseState {
public:
    enum class Status { Pending, Resolved, Rejected };

    ~PromiseState();

    /// Runs the continuation when the promise is settled: at once when it is.
    void WhenSettled(std::function<void()> continuation);
    /// Announces the value or exception that was put in before.
    void Settle();
    void SetException(Runtime::ExceptionPtr exception) { _exception = std::move(exception); }
    /// The failure, which counts as seen from now on.
    const Runtime::ExceptionPtr& Exception() const;

    Status Current = Status::Pending;
    /// A failure that nobody saw is written to the console.
    bool ReportUnobserved = false;

private:
    std::vector<std::function<void()>> _continuations;
    Runtime::ExceptionPtr _exception;
    mutable bool _observed = false;
};

/// A result that comes later. It is settled once, with a value or an exception; continuations then run inside
/// the settling call, in their order, or at once when the promise is settled already. Copies share the
/// result, and any number of tasks may await it.
template <class T = void>
class Promise {
    struct State : PromiseState, std::enable_shared_from_this<State> {
        std::optional<T> Value;
    };

public:
    Promise() : _state(std::make_shared<State>()) {}
    static Promise Resolved(T value) {
        Promise promise;
        promise.Resolve(std::move(value));
        return promise;
    }
    static Promise Rejected(Runtime::ExceptionPtr exception) {
        Promise promise;
        promise.Reject(std::move(exception));
        return promise;
    }

    /// False when the promise was settled before: the first result stays.
    bool Resolve(T value) const {
        if (IsSettled()) return false;
        Put(std::move(value));
        Settle();
        return true;
    }
    bool Reject(Runtime::ExceptionPtr exception) const {
        if (IsSettled()) return false;
        _state->SetException(std::move(exception));
        Settle();
        return true;
    }
    /// The two halves of Resolve: tasks end their variables in between.
    void Put(T value) const { _state->Value = std::move(value); }
    void Settle() const {
        const std::shared_ptr<State> state = _state;  // a continuation may replace this promise
        state->Settle();
    }

    bool IsSettled() const { return _state->Current != PromiseState::Status::Pending; }
    bool IsResolved() const { return _state->Current == PromiseState::Status::Resolved; }
    bool IsRejected() const { return _state->Current == PromiseState::Status::Rejected; }
    const Runtime::ExceptionPtr& Error() const { return _state->Exception(); }
    /// Throws the failure, or an InvalidOperationException while nothing is known.
    const T& Value() const {
        if (IsRejected()) Error().Rethrow();
        if (!IsResolved()) throw Runtime::InvalidOperationException("The promise is pending");
        return *_state->Value;
    }

    /// Runs after either outcome.
    void Always(std::function<void(const Promise&)> action) const {
        // Holding the promise here would keep one alive that nobody settles.
        _state->WhenSettled([state = _state.get(), action = std::move(action)] {
            action(Promise(state->shared_from_this()));
        });
    }
    /// Runs after success. The result settles after the action, and fails with it; a failure passes through.
    Promise Then(std::function<void(const T&)> action) const {
        const Promise next = Chain([action = std::move(action)](const Promise& self) {
            if (self.IsResolved()) action(self.Value());
        });
        next.Shared().ReportUnobserved |= _state->ReportUnobserved;
        return next;
    }
    /// Runs after a failure, which passes on.
    Promise Catch(std::function<void(const Runtime::ExceptionPtr&)> action) const {
        return Chain([action = std::move(action)](const Promise& self) {
            if (self.IsRejected()) action(self.Error());
        });
    }

    auto operator co_await() const {
        struct Awaiter {
            Promise Self;
            std::shared_ptr<std::coroutine_handle<>> Caller = nullptr;  // goes with the coroutine
            bool await_ready() const { return Self.IsSettled(); }
            void await_suspend(std::coroutine_handle<> caller) {
                Caller = std::make_shared<std::coroutine_handle<>>(caller);
                Self._state->WhenSettled([waiting = std::weak_ptr(Caller)] {
                    if (const auto caller = waiting.lock()) caller->resume();
                });
            }
            T await_resume() const { return Self.Value(); }
        };
        return Awaiter{*this};
    }

    PromiseState& Shared() const { return *_state; }

private:
    explicit Promise(std::shared_ptr<State> state) : _state(std::move(state)) {}

    Promise Chain(std::function<void(const Promise&)> link) const {
        Promise next;
        Always([next, link = std::move(link)](const Promise& self) {
            try {
                link(self);
            } catch (...) {
                next.Shared().ReportUnobserved = true;
                next.Reject(Runtime::ExceptionPtr::Current());
                return;
            }
            if (self.IsResolved())
                next.Resolve(self.Value());
            else
                next.Reject(self.Error());
        });
        return next;
    }

    std::shared_ptr<State> _state;
};

/// A promise without a value.
template <>
class Promise<void> {
    struct Done {};

public:
    static Promise Resolved() {
        Promise promise;
        promise.Resolve();
        return promise;
    }
    static Promise Rejected(Runtime::ExceptionPtr exception) {
        Promise promise;
        promise.Reject(std::move(exception));
        return promise;
    }

    bool Resolve() const { return _inner.Resolve({}); }
    void Put() const { _inner.Put({}); }
    void Settle() const { _inner.Settle(); }
    bool Reject(Runtime::ExceptionPtr exception) const { return _inner.Reject(std::move(exception)); }

    bool IsSettled() const { return _inner.IsSettled(); }
    bool IsResolved() const { return _inner.IsResolved(); }
    bool IsRejected() const { return _inner.IsRejected(); }
    const Runtime::ExceptionPtr& Error() const { return _inner.Error(); }
    void Value() const { _inner.Value(); }

    void Always(std::function<void(const Promise&)> action) const {
        _inner.Always([action = std::move(action)](const Promise<Done>& inner) { action(Promise(inner)); });
    }
    Promise Then(std::function<void()> action) const {
        return Promise(_inner.Then([action = std::move(action)](const Done&) { action(); }));
    }
    Promise Catch(std::function<void(const Runtime::ExceptionPtr&)> action) const {
        return Promise(_inner.Catch(std::move(action)));
    }

    auto operator co_await() const {
        struct Awaiter : decltype(std::declval<const Promise<Done>&>().operator co_await()) {
            void await_resume() const { Self.Value(); }
        };
        return Awaiter{_inner.operator co_await()};
    }

    PromiseState& Shared() const { return _inner.Shared(); }

    Promise() = default;

private:
    explicit Promise(Promise<Done> inner) : _inner(std::move(inner)) {}
    Promise<Done> _inner;
};

}  // namespace Engine
