/*
 * Answers each UpgradePurchased event with one of a few numbered sounds, chosen by the upgrade's
 * level; PlaySound can also be called directly.
 */
#include "game/core/sound/UpgradesSounds.h"

#include <algorithm>

#include "game/core/sound/SoundHelper.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(UpgradesSounds, "Rerorod.Windows.UpgradesSounds") {
    type.base<Engine::Component>();
}

void UpgradesSounds::OnStart() {
    QL::EventManager::Subscribe<UpgradePurchased>(this, {this, &UpgradesSounds::OnUpgradePurchased});
}

void UpgradesSounds::OnUpgradePurchased(const UpgradePurchased& event) {
    PlaySound(event.UpgradeLevel);
}

void UpgradesSounds::PlaySound(int32_t upgradeLevel) {
    if (upgradeLevel < 0) return;
    // Levels count from 0 and sounds from 1: level 0 gives 1, level 1 gives 2, and level 2 and all
    // above give 3.
    const int number = std::min(upgradeLevel, SoundsCount - 1) + 1;
    SoundHelper::PlaySound({Runtime::Format("Upgrade_{0}", number), "Common"});
}

}  // namespace Rerorod
