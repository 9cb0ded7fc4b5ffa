/*
 * Turns an object on or off by the state of an upgrade. Init hands the result of IsActive to
 * SetActive, and nothing here reacts to a later change of level.
 */
#include "game/kitchen/upgrades/UpgradeRequirement.h"

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeRequirement, "Rerorod.Kitchen.Upgrades.UpgradeRequirement") {
    type.base<BaseLevelComponent>();
    type.member("RequiredUpgradeLevel", &UpgradeRequirement::RequiredUpgradeLevel);
    type.member("Upgrade", &UpgradeRequirement::Upgrade);
}

DESCRIBE(ConcreteUpgradeRequirement, "Rerorod.Kitchen.Upgrades.ConcreteUpgradeRequirement") {
    type.base<UpgradeRequirement>();
}

DESCRIBE(LevelPortionLockView, "Rerorod.Kitchen.Upgrades.LevelPortionLockView") {
    type.base<BaseLevelComponent>();
    type.member("MinPortionsToUnlockAmount", &LevelPortionLockView::MinPortionsToUnlockAmount);
    type.member("Upgrade", &LevelPortionLockView::Upgrade);
}

bool UpgradeRequirement::IsActive() const {
    // The required level itself counts: with 2 required, levels 2 and 3 pass and 1 does not. An
    // upgrade that is not opened fails even when 0 is required.
    return IsUpgradeOpened(Upgrade.Name) && CurrentUpgradeLevel(Upgrade.Name) >= RequiredUpgradeLevel;
}

bool ConcreteUpgradeRequirement::IsActive() const {
    return UpgradeRequirement::IsActive() && CurrentUpgradeLevel(Upgrade.Name) == RequiredUpgradeLevel;
}

bool LevelPortionLockView::IsActive() const {
    // A missing step counts as 0 portions. With a minimum of 3, a step of 2 portions keeps the
    // lock and one of 3 removes it.
    const auto step = CurrentUpgradeStep(Upgrade);
    return GameState::TryGetManager<UpgradeManager>() &&
           (step ? step->Portions : 0) < MinPortionsToUnlockAmount;
}

}  // namespace Rerorod
