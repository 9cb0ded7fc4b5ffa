#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// When a booster is chosen or used, as the booster window and analytics sort them.
enum class BoosterCategory : int32_t { PreLevel, InLevel, PostLevel, Hidden };

struct BoosterTypeExtensions {
    static constexpr const char* PreLevelBoosterCategory = "pre_level";
    static constexpr const char* InLevelBoosterCategory = "in_level";
    static constexpr const char* PostLevelBoosterCategory = "post_level";
    static constexpr const char* HiddenBoosterCategory = "hidden";

    /// The names of all categories but Hidden, in their order.
    static const std::vector<std::string> AllCategories;
    static const std::vector<BoosterType> PreLevelBoosters;
    static const std::vector<BoosterType> PostLevelBoosters;
    static const std::vector<BoosterType> InGameBoosters;

    static bool IsHiddenBooster(BoosterType type);
    static BoosterCategory GetBoosterCategory(BoosterType type);
    static std::string GetBoosterCategoryName(BoosterType type);
    /// The exact name, or a number; None for any other text.
    static BoosterType GetBoosterTypeByName(std::string_view name);
};

}  // namespace Rerorod
