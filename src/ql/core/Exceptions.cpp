/*
 * Builds the messages of the library's exceptions. The factories return the exception instead of
 * throwing it, which leaves the caller free to log it or pass it on.
 */
#include "ql/core/Exceptions.h"

#include "runtime/Format.h"

namespace QL {

Runtime::ExceptionPtr WrapperException::Wrap(std::string message, std::string stacktrace) {
    // Answers with the given trace in place of the stack of its own creation, which would only
    // show where the failure was wrapped. To the outside it goes by the name of its base.
    struct Wrapped final : WrapperException {
        Wrapped(std::string message, std::string trace)
            : WrapperException(std::move(message)), Trace(std::move(trace)) {}
        std::string TypeName() const override { return "WrapperException"; }
        std::string StackTrace() const override { return Trace; }

        std::string Trace;
    };
    return Runtime::ExceptionPtr::Make<Wrapped>(std::move(message), std::move(stacktrace));
}

// The context is passed in either case, but only the longer format has a place for it: 'id' and
// 'null' without a context give "Argument 'id' is null."
InvalidArgumentException::InvalidArgumentException(std::string_view argumentName, std::string_view reason,
                                                   std::string_view context)
    : WrapperException(
          Runtime::Format(context.empty() ? "Argument '{0}' is {1}." : "Argument '{0}' is {1} for '{2}'.",
                          argumentName, reason, context)) {}

Runtime::ExceptionPtr InvalidArgumentException::Null(std::string_view argumentName,
                                                     std::string_view context) {
    return Runtime::ExceptionPtr::Make<InvalidArgumentException>(argumentName, "null", context);
}

Runtime::ExceptionPtr InvalidArgumentException::Empty(std::string_view argumentName,
                                                      std::string_view context) {
    return Runtime::ExceptionPtr::Make<InvalidArgumentException>(argumentName, "empty", context);
}

// The cause travels along as the inner exception, so the message needs to name only the method.
InvocationException::InvocationException(std::string_view methodName, Runtime::ExceptionPtr inner)
    : WrapperException(Runtime::Format("Failed to call '{0}'", methodName), std::move(inner)) {}

EnumParseException::EnumParseException(std::string_view value, std::string_view typeName)
    : WrapperException(Runtime::Format("Failed to convert '{0}' to {1}", value, typeName)) {}

}  // namespace QL
