#pragma once

#include <memory>
#include <string>

#include "game/basics/ids/KitchenModels.h"
#include "game/basics/ids/LevelId.h"

namespace Rerorod {

/// What the parts of a kitchen ask about the level that is played. All of it has an answer when the scene
/// lacks the manager that knows.

struct UpgradeLevelInfo;

/// Empty outside a level.
LevelId CurrentKitchenLevelId();
/// Whether dishes are only built as far as somebody orders them.
bool IsImprovedDishLogicEnabled();

int32_t CurrentUpgradeLevel(const std::string& upgradeName, int32_t withoutManager = 0);
bool IsUpgradeOpened(const std::string& upgradeName);
bool IsMachineOpened(const MachineModel& machine);
// Null when there is no such upgrade.
std::shared_ptr<const UpgradeLevelInfo> CurrentUpgradeStep(const UpgradeModel& upgrade);
std::shared_ptr<const UpgradeLevelInfo> CurrentUpgradeStep(const MachineModel& machine,
                                                           bool forPlates = false);

}  // namespace Rerorod
