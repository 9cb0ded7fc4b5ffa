#pragma once

#include <optional>
#include <string_view>

namespace Runtime {
class TypeInfo;
}

namespace Engine {

/// Templates and skeletons come in bundles, which are downloaded, and their numbers become sizes, counts and
/// rates without another look. So they are read here, and none is taken that lies further from 0 than this.
constexpr float LargestContentNumber = 100'000;

std::optional<float> ParseContentNumber(std::string_view text);
/// As the type's FromText, but false for a number beyond the limit.
bool ReadContentValue(const Runtime::TypeInfo& type, std::string_view text, void* value);

}  // namespace Engine
