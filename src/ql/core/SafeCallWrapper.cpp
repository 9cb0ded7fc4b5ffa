/*
 * Takes the exception that is being handled, so it must run inside a catch block; the log gets it
 * wrapped with the method's name, the caller gets it bare.
 */
#include "ql/core/SafeCallWrapper.h"

#include "ql/core/Exceptions.h"
#include "ql/log/Log.h"

namespace QL {

Runtime::ExceptionPtr SafeCallWrapper::Report(std::string_view logMethodName) {
    const auto exception = Runtime::ExceptionPtr::Current();
    if (!logMethodName.empty())
        Log::TraceException(Runtime::ExceptionPtr::Make<InvocationException>(logMethodName, exception), true);
    return exception;
}

}  // namespace QL
