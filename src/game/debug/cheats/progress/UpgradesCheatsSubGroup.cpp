/*
 * Offers three UpgradeManager methods as buttons, through one local helper that takes a label and
 * a member function pointer. The manager is looked up at each click, and where the scene has none
 * the click does nothing.
 */
#include "game/debug/cheats/progress/UpgradesCheatsSubGroup.h"

#include "game/core/state/GameState.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Rerorod {

UpgradesCheatsSubGroup::UpgradesCheatsSubGroup() {
    const auto add = [this](const char* label, void (UpgradeManager::*cheat)()) {
        AddButton(label, [cheat] {
            if (const auto upgrades = GameState::TryGetManager<UpgradeManager>()) (*upgrades.*cheat)();
        });
    };
    add("Reset Upgrades", &UpgradeManager::ResetUpgrades);
    add("Upgrade Recommended", &UpgradeManager::UpgradeAllRecommendedOnce);
    add("Upgrade All To Max Available", &UpgradeManager::UpgradeAllToMaxAvailable);
}

}  // namespace Rerorod
