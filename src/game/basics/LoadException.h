#pragma once

#include "ql/core/Exceptions.h"
#include "runtime/Format.h"

namespace Rerorod {

/// A scene cannot do without something that could not be loaded.
struct LoadException : QL::WrapperException {
    explicit LoadException(std::string_view reason)
        : WrapperException(Runtime::Format("Loading scene assets failed: '{0}'.", reason)) {}
};

}  // namespace Rerorod
