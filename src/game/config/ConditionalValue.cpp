/*
 * Tests a number against a condition read from a config. Comparisons use Value, while the interval
 * condition uses the text in Interval and ignores Value. The text is parsed anew on each check,
 * and one that cannot be read matches nothing.
 */
#include "game/config/ConditionalValue.h"

#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(ConditionalValue, "Rerorod.KelvaroConfigs.Config.Common.ConditionalValue") {
    type.member("ConditionType", &ConditionalValue::ConditionType).config("condition");
    type.member("Value", &ConditionalValue::Value).config("value");
    type.member("Interval", &ConditionalValue::Interval).config("interval");
}

bool ConditionalValue::CheckValue(double current) const {
    switch (ConditionType) {
        case ConditionType::Greater:
            return current > Value;
        case ConditionType::GreaterEquals:
            return current >= Value;
        case ConditionType::Equal:
            // Compares exactly, with no tolerance: 0.1 + 0.2 does not equal 0.3 here.
            return current == Value;
        case ConditionType::LessEquals:
            return current <= Value;
        case ConditionType::Less:
            return current < Value;
        case ConditionType::Interval:
            return CheckInterval(current);
        default:
            // An unknown condition is never met.
            return false;
    }
}

bool ConditionalValue::CheckInterval(double current) const {
    const std::optional<Range> range = TryParseInterval(Interval);
    // Both ends belong to the interval: for "[3, 7]", 3 and 7 pass and 7.5 does not. With the ends
    // swapped, nothing passes.
    return range && range->Min <= current && current <= range->Max;
}

std::optional<ConditionalValue::Range> ConditionalValue::TryParseInterval(std::string_view text) {
    std::string plain(text);
    // Brackets and spaces go wherever they stand, so "[3, 7]" and "3,7" read alike. Brackets
    // therefore cannot mark an end as open or closed.
    std::erase_if(plain, [](char c) { return c == '[' || c == ']' || c == ' '; });
    const std::vector<std::string> ends = Runtime::Split(plain, ",");
    // Exactly two ends are needed: "[3]" and "[1,2,3]" give no range.
    if (ends.size() != 2) return {};
    // The ends are whole 32-bit numbers, though the value tested against them may have a fraction.
    const std::optional<int32_t> min = Runtime::ParseStrictInt32(ends[0]);
    const std::optional<int32_t> max = Runtime::ParseStrictInt32(ends[1]);
    if (!min || !max) return {};
    return Range{*min, *max};
}

}  // namespace Rerorod
