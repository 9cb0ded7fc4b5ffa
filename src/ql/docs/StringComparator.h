#pragma once

#include <optional>
#include <string>

namespace QL {

/// Tells where two texts differ, for checks whose outcome a person reads.
struct StringComparator {
    struct Result {
        bool Equal = false;
        std::string Message;  // empty when equal
    };

    /// A difference is also written to the engine's console.
    static Result Compare(const std::optional<std::string>& expectedValue,
                          const std::optional<std::string>& actualValue, bool ignoreCase);
};

}  // namespace QL
