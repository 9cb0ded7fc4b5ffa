#pragma once

#include "ql/core/Exceptions.h"
#include "runtime/Format.h"

namespace Rerorod {

/// What a look at the text of a save tells before anything is read from it.
enum class StateCheckResult : int32_t { Success, MigrationNeeded, SaveFromFuture, Failed };

struct JsonStateException : QL::WrapperException {
    JsonStateException(std::string message, StateCheckResult loadResult)
        : WrapperException(std::move(message)), LoadResult(loadResult) {}

    StateCheckResult LoadResult;
};

struct StateMigrationException : QL::WrapperException {
    StateMigrationException(std::string_view controllerName, std::string_view message)
        : WrapperException(Runtime::Format("Cannot migrate state of controller with name '{0}': {1}",
                                           controllerName, message)) {}
};

struct GameStateLoadException : QL::WrapperException {
    using WrapperException::WrapperException;
};

/// A save is there, but the system does not let the game read it. It may be as good as ever, so nothing may
/// take its place: the program ends.
struct UnreadableSaveException : Runtime::IOException {
    using IOException::IOException;
};

struct GameStateSaveException : QL::WrapperException {
    using WrapperException::WrapperException;
};

}  // namespace Rerorod
