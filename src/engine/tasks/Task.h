#pragma once

#include "engine/tasks/Promise.h"

namespace Engine {

/// Every suspended coroutine of the program, so that what still waits at the end can be let go.
class RunningCoroutine {
public:
    RunningCoroutine(const RunningCoroutine&) = delete;
    /// Destroys all that wait. Nothing may resume them afterwards.
    static void DestroyAll();

protected:
    explicit RunningCoroutine(std::coroutine_handle<> handle);
    ~RunningCoroutine();

private:
    std::coroutine_handle<> _handle;
    RunningCoroutine* _previous = nullptr;
    RunningCoroutine* _next = nullptr;
};

template <class T>
class TaskPromise;

/// A flow on the main thread: it starts at once, runs to its first wait inside the call, and goes on in the
/// frames that follow. A member coroutine keeps its object alive if that has weak_from_this() and a shared
/// owner; any other object must outlive its waits. A lambda must capture nothing: pass parameters instead.
///
///     Task<int> Window::Choose() {
///         co_await Seconds(0.5);
///         const bool hasChosen = co_await Until([&] { return _choice; }, LifeToken());
///         if (!hasChosen) co_return -1;  // cancelled
///         co_return *_choice;
///     }
///
/// g++ 12, the compiler of Debian 12, frees twice what some arguments inside a co_await own: lambdas that
/// copied something, records in braces, and what ?: has chosen. Such a call goes into a variable first:
///
///     const Task<> question = Ask([name] { Greet(name); });
///     co_await question;
template <class T = void>
class [[nodiscard]] Task {
public:
    using promise_type = TaskPromise<T>;

    bool IsCompleted() const { return _result.IsSettled(); }
    /// The result as a promise, for those who want continuations.
    const Promise<T>& Result() const { return _result; }
    auto operator co_await() const { return _result.operator co_await(); }

    /// Lets the flow run on by itself; a failure is written to the console.
    void Forget() const {}

private:
    friend class TaskPromise<T>;
    explicit Task(Promise<T> result) : _result(std::move(result)) {
        _result.Shared().ReportUnobserved = true;
    }
    Promise<T> _result;
};

/// What the compiler asks of a coroutine that returns a Task.
template <class T>
class TaskPromiseBase : public RunningCoroutine {
public:
    std::suspend_never initial_suspend() const noexcept { return {}; }

    /// The coroutine's variables end before its waiters go on.
    auto final_suspend() const noexcept {
        struct End {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<TaskPromise<T>> self) const noexcept {
                const Promise<T> result = std::move(self.promise()._result);
                self.destroy();
                result.Settle();
            }
            void await_resume() const noexcept {}
        };
        return End{};
    }

    void unhandled_exception() { _result.Shared().SetException(Runtime::ExceptionPtr::Current()); }

protected:
    TaskPromiseBase(std::coroutine_handle<> self, std::shared_ptr<const void> owner)
        : RunningCoroutine(self), _owner(std::move(owner)) {}

    /// A member coroutine is given its object first.
    template <class First>
    static std::shared_ptr<const void> OwnerOf(First& first) {
        if constexpr (requires { first.weak_from_this(); })
            return first.weak_from_this().lock();
        else
            return nullptr;
    }

    Promise<T> _result;

private:
    std::shared_ptr<const void> _owner;
};

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
public:
    TaskPromise() : TaskPromiseBase<T>(std::coroutine_handle<TaskPromise>::from_promise(*this), nullptr) {}
    template <class First, class... Rest>
    explicit TaskPromise(First& first, Rest&...)
        : TaskPromiseBase<T>(std::coroutine_handle<TaskPromise>::from_promise(*this), this->OwnerOf(first)) {}

    Task<T> get_return_object() { return Task<T>(this->_result); }
    void return_value(T value) { this->_result.Put(std::move(value)); }
};

template <>
class TaskPromise<void> : public TaskPromiseBase<void> {
public:
    TaskPromise() : TaskPromiseBase(std::coroutine_handle<TaskPromise>::from_promise(*this), nullptr) {}
    template <class First, class... Rest>
    explicit TaskPromise(First& first, Rest&...)
        : TaskPromiseBase(std::coroutine_handle<TaskPromise>::from_promise(*this), OwnerOf(first)) {}

    Task<void> get_return_object() { return Task<void>(_result); }
    void return_void() { _result.Put(); }
};

}  // namespace Engine
