#pragma once

#include <string>
#include <string_view>

#include "runtime/Exception.h"

namespace QL {

/// The base of the library's exceptions. Like every exception of the house it keeps the stack of its
/// creation, so that it can be logged without being thrown.
struct WrapperException : Runtime::Exception {
    using Exception::Exception;

    /// A failure of other code, which told its own stack as a text.
    static Runtime::ExceptionPtr Wrap(std::string message, std::string stacktrace);
};

/// "Argument 'id' is empty for 'Load'."
struct InvalidArgumentException : WrapperException {
    InvalidArgumentException(std::string_view argumentName, std::string_view reason,
                             std::string_view context = {});

    static Runtime::ExceptionPtr Null(std::string_view argumentName, std::string_view context = {});
    static Runtime::ExceptionPtr Empty(std::string_view argumentName, std::string_view context = {});
};

/// A guarded call that failed; the reason is inside.
struct InvocationException : WrapperException {
    InvocationException(std::string_view methodName, Runtime::ExceptionPtr inner);
};

/// A text that names no member of an enumeration.
struct EnumParseException : WrapperException {
    EnumParseException(std::string_view value, std::string_view typeName);
};

}  // namespace QL
