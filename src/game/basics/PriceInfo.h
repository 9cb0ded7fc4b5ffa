#pragma once

#include <cstdint>
#include <string_view>

namespace Rerorod {

/// A price in improvement points.
struct PriceInfo {
    int32_t ImprovementPoints = 0;

    /// Reads a single number; commas around it do not matter. False and 0 for any other text.
    static bool TryParse(std::string_view text, PriceInfo& price);
};

}  // namespace Rerorod
