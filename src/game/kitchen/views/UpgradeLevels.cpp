/*
 * Answers strictly where other views accept a fallback: a level outside the list yields an empty
 * name, and a missing manager throws.
 */
#include "game/kitchen/views/UpgradeLevels.h"

#include "game/core/state/GameState.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Exception.h"

namespace Rerorod {

std::string NameAtExactLevel(const std::vector<std::string>& names, int32_t level) {
    // With 2 names, level 2 gives an empty string, where AtLevel would give the second name.
    return level >= 0 && level < std::ssize(names) ? names[static_cast<size_t>(level)] : std::string();
}

int32_t RequiredUpgradeLevel(const UpgradeModel& upgrade) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    if (!upgrades) throw Runtime::NullReferenceException("No UpgradeManager to ask about " + upgrade.Name);
    return upgrades->GetCurrentUpgradeLevel(upgrade.Name);
}

}  // namespace Rerorod
