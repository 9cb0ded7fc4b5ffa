#pragma once

#include "engine/tasks/Waits.h"
#include "ql/core/Result.h"
#include "ql/log/Log.h"

namespace Rerorod {

/// What flows do with promises and tasks that may fail, beyond awaiting them.
struct TaskUtils {
    /// The promise's outcome, failures included, in a later frame than this one.
    template <class T>
    static Engine::Task<QL::Result<T>> ConvertToTask(Engine::Promise<T> promise) {
        co_await Engine::Until([&] { return promise.IsSettled(); });
        if (promise.IsRejected()) co_return QL::Result<T>(promise.Error());
        co_return QL::Result<T>(promise.Value());
    }
    static Engine::Task<QL::EmptyResult> ConvertToTask(Engine::Promise<> promise) {
        co_await Engine::Until([&] { return promise.IsSettled(); });
        co_return promise.IsRejected() ? QL::EmptyResult::Of(promise.Error()) : QL::EmptyResult::Ok();
    }

    /// Logs a failure and gives the default in its place.
    template <class T>
    static Engine::Task<T> SafeInvoke(Engine::Task<T> task) {
        try {
            co_return co_await task;
        } catch (...) {
            QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        }
        co_return T();
    }

    /// Logs a failure, unless told otherwise, and passes it on.
    template <class T>
    static Engine::Task<T> SafeFail(Engine::Task<T> task, bool logException = true) {
        try {
            co_return co_await task;
        } catch (...) {
            if (logException) QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
            throw;
        }
    }
};

}  // namespace Rerorod
