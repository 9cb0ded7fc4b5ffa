#include "game/config/utils/ConfigUtils.h"

#include <utility>

#include "runtime/Numbers.h"

namespace Rerorod {

std::optional<int32_t> ParseWholeNumber(std::string_view text) {
    const std::optional<int64_t> number = Runtime::ParseStrictInteger(text);
    if (!number || !std::in_range<int32_t>(*number)) return {};
    return static_cast<int32_t>(*number);
}

}  // namespace Rerorod
