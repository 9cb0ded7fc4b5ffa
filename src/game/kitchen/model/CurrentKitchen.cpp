/*
 * Passes questions about the level and its upgrades on to their managers, which are looked up anew
 * in each call. Nothing is stored here, so no answer outlives its manager. Where the manager is
 * missing, the caller gets false, null, an empty id or the number it passed in.
 */
#include "game/kitchen/model/CurrentKitchen.h"

#include "game/core/state/GameState.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Rerorod {

LevelId CurrentKitchenLevelId() {
    const auto level = GameState::TryGetManager<LevelManager>();
    return level ? level->CurrentLevelId : LevelId();
}

bool IsImprovedDishLogicEnabled() {
    const auto level = GameState::TryGetManager<LevelManager>();
    return level && level->IsImprovedDishLogicEnabled();
}

int32_t CurrentUpgradeLevel(const std::string& upgradeName, int32_t withoutManager) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    return upgrades ? upgrades->GetCurrentUpgradeLevel(upgradeName) : withoutManager;
}

bool IsUpgradeOpened(const std::string& upgradeName) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    return upgrades && upgrades->IsUpgradeOpened(upgradeName);
}

bool IsMachineOpened(const MachineModel& machine) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    // False means either a locked machine or no manager. LevelMechanic::Init needs to tell these
    // apart, so it looks for the manager first.
    return upgrades && upgrades->IsMachineOpened(machine.Name);
}

std::shared_ptr<const UpgradeLevelInfo> CurrentUpgradeStep(const UpgradeModel& upgrade) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    return upgrades ? upgrades->GetCurrentUpgradeLevelInfo(upgrade.Name) : nullptr;
}

std::shared_ptr<const UpgradeLevelInfo> CurrentUpgradeStep(const MachineModel& machine, bool forPlates) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    // The manager is asked twice: for the upgrade that belongs to the machine, then for the
    // current step of that upgrade.
    return upgrades ? upgrades->GetCurrentUpgradeLevelInfo(upgrades->GetUpgradeInfo(machine, forPlates))
                    : nullptr;
}

}  // namespace Rerorod
