/*
 * Shows one step of an upgrade by switching three scene objects: one for active, one for locked,
 * and the available one when neither flag is set. If both flags are set, the first two show
 * together.
 */
#include "game/screens/room/upgrades/UpgradeStarView.h"

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeStarView, "Rerorod.Room.Upgrades.UpgradeStarView") {
    type.base<Engine::Component>();
    type.member("ActiveUpgrade", &UpgradeStarView::ActiveUpgrade);
    type.member("LockedUpgrade", &UpgradeStarView::LockedUpgrade);
    type.member("AvailableUpgrade", &UpgradeStarView::AvailableUpgrade);
}

void UpgradeStarView::Init(bool isActive, bool isLocked) {
    ActiveUpgrade->SetActive(isActive);
    LockedUpgrade->SetActive(isLocked);
    AvailableUpgrade->SetActive(!isActive && !isLocked);
}

}  // namespace Rerorod
