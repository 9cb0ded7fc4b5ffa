#include "engine/assets/ContentNumbers.h"

#include <cmath>

#include "runtime/Numbers.h"
#include "runtime/TypeInfo.h"

namespace Engine {

std::optional<float> ParseContentNumber(std::string_view text) {
    const std::optional<float> number = Runtime::ParseLenient<float>(text);
    return number && std::abs(*number) <= LargestContentNumber ? number : std::nullopt;
}

template <class... Types>
static bool IsOneOf(const Runtime::TypeInfo& type) {
    return ((&type == &Runtime::TypeOf<Types>()) || ...);
}

bool ReadContentValue(const Runtime::TypeInfo& type, std::string_view text, void* value) {
    const bool isNumber = IsOneOf<float, double, int32_t, uint32_t, int64_t, uint64_t>(type);
    return (!isNumber || ParseContentNumber(text)) && type.FromText(text, value);
}

}  // namespace Engine
