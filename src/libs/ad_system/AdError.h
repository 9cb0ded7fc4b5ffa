#pragma once

#include <string>

namespace Quenlor {

/// Why the mediation had no ad to show.
struct AdError {
    std::string Code;
    std::string Description;
};

}  // namespace Quenlor
