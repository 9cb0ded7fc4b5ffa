#include "game/config/utils/ConfigUtils.h"

#include <utility>

#include "runtime/Exception.h"
#include "runtime/Numbers.h"

namespace Rerorod {

std::optional<int32_t> ParseWholeNumber(std::string_view text) {
    const std::optional<int64_t> number = Runtime::ParseStrictInteger(text);
    if (!number || !std::in_range<int32_t>(*number)) return {};
    return static_cast<int32_t>(*number);
}

const std::string& RequireText(const std::string& text, const char* member) {
    if (text.empty()) throw Runtime::ArgumentNullException(member);
    return text;
}

}  // namespace Rerorod
