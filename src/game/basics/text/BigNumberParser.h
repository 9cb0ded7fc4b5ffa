#pragma once

#include <cstdint>
#include <string>

namespace Rerorod {

struct BigNumberParser {
    /// "12.3K" and "2.5M" for thousands and millions; other numbers, and those below the least one to
    /// shorten, in full.
    static std::string ToBigNumberString(int32_t number, int32_t minNumber = 0);
};

}  // namespace Rerorod
