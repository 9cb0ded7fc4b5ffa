#pragma once

#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"

namespace Rerorod {

/// For the few views that cannot make do with the nearest level, as AtLevel does.

/// Empty when the list has no such entry.
std::string NameAtExactLevel(const std::vector<std::string>& names, int32_t level);
/// Throws a NullReferenceException when the scene has no upgrade manager.
int32_t RequiredUpgradeLevel(const UpgradeModel& upgrade);

}  // namespace Rerorod
