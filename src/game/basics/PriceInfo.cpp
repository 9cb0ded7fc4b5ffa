/*
 * Accepts a price when cutting the text at commas leaves exactly one non-empty part and that part
 * parses as a number.
 */
#include "game/basics/PriceInfo.h"

#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

bool PriceInfo::TryParse(std::string_view text, PriceInfo& price) {
    const std::vector<std::string> parts = Runtime::Split(text, ",", Runtime::EmptyParts::Skip);
    // ",25," leaves one part and gives 25, while "10,20" leaves two and an empty text none, so
    // both end as 0 and false.
    const auto points = parts.size() == 1 ? Runtime::ParseLenient<int32_t>(parts[0]) : std::nullopt;
    price.ImprovementPoints = points.value_or(0);
    return points.has_value();
}

}  // namespace Rerorod
