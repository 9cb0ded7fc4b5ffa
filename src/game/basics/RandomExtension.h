#pragma once

#include <vector>

#include "runtime/Random.h"

namespace Rerorod {

/// Any item of the list, or the default when it has none.
template <class T>
T GetRandomElement(const std::vector<T>& list, T missing = T()) {
    if (list.empty()) return missing;
    return list[static_cast<size_t>(Runtime::Random::Shared().Next(static_cast<int32_t>(list.size())))];
}

}  // namespace Rerorod
