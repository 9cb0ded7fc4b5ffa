#pragma once

#include <string>

#include "game/basics/enums/SceneEnums.h"

namespace Rerorod {

/// Knows the bundles in which the templates of windows lie.
struct WindowBundleResolver {
    static std::string GetBundleName(WindowContentType type);
};

}  // namespace Rerorod
