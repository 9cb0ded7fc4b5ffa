/*
 * Shows what the next step of an upgrade changes, as an old value, a new value and a caption. Init
 * takes the current and the next step from the manager, picks a single difference and hands it to
 * Show, which fills the views.
 */
#include "game/screens/room/upgrades/UpgradeTransition.h"

#include "engine/objects/SceneObject.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(UpgradeTransition, "Rerorod.Room.Upgrades.UpgradeTransition") {
    type.base<Engine::Component>();
    type.member("OldUpgradeView", &UpgradeTransition::OldUpgradeView);
    type.member("NewUpgradeView", &UpgradeTransition::NewUpgradeView);
    type.member("UpgradeTypeText", &UpgradeTransition::UpgradeTypeText);
}

void UpgradeTransition::Init(const UpgradeManager::Upgrade& upgrade) {
    // Hidden first, so a missing manager or step, or a group priced at zero, leaves it hidden;
    // Show turns it on again.
    Owner().SetActive(false);
    const auto manager = GameState::TryGetManager<UpgradeManager>();
    const UpgradeManager::Step now = manager ? manager->GetCurrentUpgradeLevelInfo(upgrade) : nullptr;
    if (!now) return;
    const UpgradeManager::Step next = manager->GetNextUpgradeLevelInfo(upgrade);

    if (manager->HasGroupWithName(upgrade->Name)) {
        // A group shows its gain in percent, starting from 0: prices of 30 and 35 give 3500 / 30 -
        // 100 = 16, the division dropping the fraction.
        if (now->FoodPrice != 0)
            Show(UpgradeType::CostPercent, 0, next->FoodPrice * 100 / now->FoodPrice - 100);
    } else if (now->Portions < next->Portions) {
        Show(UpgradeType::Portions, now->Portions, next->Portions);
    } else if (next->RerorodTime < now->RerorodTime) {
        // Both times are cut to whole seconds, so 4.5 and 3.9 show as 4 and 3.
        Show(UpgradeType::Speed, Runtime::TruncateToInt32(now->RerorodTime.Sec()),
             Runtime::TruncateToInt32(next->RerorodTime.Sec()));
    } else {
        Show(UpgradeType::Cost, now->FoodPrice, next->FoodPrice);
    }
}

void UpgradeTransition::Show(UpgradeType type, int32_t oldValue, int32_t newValue) {
    Owner().SetActive(true);
    OldUpgradeView->Init(type, oldValue);
    NewUpgradeView->Init(type, newValue);
    UpgradeTypeText->SetText(Runtime::Format(UpgradeNameIdFormat, type));
}

}  // namespace Rerorod
