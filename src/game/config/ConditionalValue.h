#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// A rule of a config about some number of the running game: "greater than 5", "between 3 and 10". Without
/// any attributes it says "greater than 0".
struct ConditionalValue {
    /// Both ends belong to it. One whose ends are the wrong way round holds nothing.
    struct Range {
        int32_t Min;
        int32_t Max;
    };

    Rerorod::ConditionType ConditionType = Rerorod::ConditionType::Greater;
    int32_t Value = 0;
    std::string Interval;

    bool CheckValue(double current) const;
    bool CheckInterval(double current) const;
    /// "[3, 10]", with or without brackets and blanks; nothing for any other text.
    static std::optional<Range> TryParseInterval(std::string_view text);
};

}  // namespace Rerorod
