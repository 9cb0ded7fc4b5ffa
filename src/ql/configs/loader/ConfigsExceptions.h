/*
 * Wraps failures of a configs update in messages that name the pack or file concerned and keep the
 * cause as the inner exception.
 */
#pragma once

#include "ql/core/Exceptions.h"
#include "runtime/Format.h"

namespace QL {

struct ConfigPackDownloadException : WrapperException {
    ConfigPackDownloadException(std::string_view pack, Runtime::ExceptionPtr inner)
        : WrapperException(Runtime::Format("Failed to download config pack: '{0}'", pack), std::move(inner)) {
    }
};

struct ConfigPackProcessException : WrapperException {
    ConfigPackProcessException(std::string_view pack, Runtime::ExceptionPtr inner)
        : WrapperException(Runtime::Format("Failed to process config pack: '{0}'", pack), std::move(inner)) {}
};

// The cause may be empty: a document that parses but has no root element fails without one.
struct ConfigParseException : WrapperException {
    explicit ConfigParseException(std::string_view fileName, Runtime::ExceptionPtr inner = {})
        : WrapperException(Runtime::Format("Failed to parse config: '{0}'", fileName), std::move(inner)) {}
};

// Has its own handler in the pack task, which logs it as it is instead of wrapping it once more.
struct ConfigValidateException : WrapperException {
    ConfigValidateException(std::string_view fileName, Runtime::ExceptionPtr inner)
        : WrapperException(Runtime::Format("Failed to validate config: '{0}'", fileName), std::move(inner)) {}
};

}  // namespace QL
