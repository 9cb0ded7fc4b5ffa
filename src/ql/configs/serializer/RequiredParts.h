#pragma once

#include <string>
#include <vector>

namespace QL {

/// A note on a config class: the parts of its document that the program takes for granted. The reader gives
/// what is missing its default, and a price of 0 or a game without levels must not replace a good config.
///
///     type.note(QL::RequiredParts{{"common/@revive_price", "boosters/booster"}});
struct RequiredParts {
    /// From the root element. An empty attribute is a missing one.
    std::vector<std::string> Paths;
};

}  // namespace QL
