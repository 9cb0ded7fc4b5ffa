#pragma once

#include <cstdint>
#include <string>

namespace Rerorod {

/// What a random number is drawn from: Min and all above it that lie below Max.
struct RandomValueRange {
    RandomValueRange(int32_t min, int32_t max) : Min(min), Max(max) {}
    /// "2,5" takes both ends in. Any other form is logged and gives an empty range.
    explicit RandomValueRange(const std::string& text);

    static int32_t SafeParseInt(const std::string& text, int32_t defaultValue);

    int32_t Min = 0;
    int32_t Max = 0;
};

}  // namespace Rerorod
