#pragma once

#include <string>
#include <vector>

namespace Rerorod {

/// The pictures that every sale must have.
struct SalesCdnResourcesNames {
    static constexpr const char* SaleIcon = "icon";
    static constexpr const char* Background = "background";
    static constexpr const char* SaleBackground = "shop_background";

    static inline const std::vector<std::string> AllResourcesNames = {SaleIcon, Background, SaleBackground};
};

}  // namespace Rerorod
