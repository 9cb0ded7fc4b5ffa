#pragma once

#include <string>
#include <string_view>

namespace Rerorod {

/// How bundles are named; {0} is a kitchen's name in lower case.
struct BundlesHelper {
    static constexpr const char* KitchenObjectsFormat = "kitchens_{0}_objects";
    static constexpr const char* KitchenDishViewsFormat = "kitchens_{0}";
    static constexpr const char* KitchenCommon = "kitchens_common";

    /// Whether the bundle is the same in every quality.
    static bool IsCommonBundle(std::string_view name) { return name.starts_with("sound"); }
};

}  // namespace Rerorod
