#pragma once

#include <string_view>
#include <type_traits>

#include "ql/core/Result.h"

namespace QL {

/// Calls what may fail and gives the outcome as a result; no exception leaves the call.
class SafeCallWrapper {
public:
    /// An EmptyResult for an action, a Result<T> for a function that gives a T. A failure is logged as an
    /// important one under the given name; without a name it is only handed back.
    template <class Function>
    static auto Call(const Function& function, std::string_view logMethodName) {
        using Value = std::invoke_result_t<const Function&>;
        if constexpr (std::is_void_v<Value>) {
            try {
                function();
                return EmptyResult::Ok();
            } catch (...) {
                return EmptyResult::Of(Report(logMethodName));
            }
        } else {
            try {
                return Result<std::decay_t<Value>>(function());
            } catch (...) {
                return Result<std::decay_t<Value>>(Report(logMethodName));
            }
        }
    }

private:
    /// The exception that the surrounding catch block handles.
    static Runtime::ExceptionPtr Report(std::string_view logMethodName);
};

}  // namespace QL
