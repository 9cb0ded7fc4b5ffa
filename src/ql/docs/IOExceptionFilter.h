#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "ql/docs/DocumentExceptions.h"

namespace QL {

/// Tells a full disk from other reasons why a file could not be written, and remembers all such failures of
/// this run: the game asks the player to make room. Any thread may use it.
struct IOExceptionFilter {
    /// The failure of a write that needed so many bytes, as a WriteFileException or, when the disk is full, a
    /// NotEnoughDiskSpaceException. What has nothing to do with files comes back as it is.
    static Runtime::ExceptionPtr Handle(std::string_view path, int64_t requiredSize,
                                        const Runtime::ExceptionPtr& exception);

    /// The first remembered failure for which the condition holds; empty when there is none, or no condition.
    static Runtime::ExceptionPtr FilterFirst(
        const std::function<bool(const WriteFileException& exception)>& condition);
    static void Clear();
};

}  // namespace QL
