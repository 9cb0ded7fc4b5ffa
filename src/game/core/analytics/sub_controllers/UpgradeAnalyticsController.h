/*
 * Reports how many upgrades can be bought, are recommended and have been bought. Opening the
 * panel, buying an upgrade and finishing a scene load each trigger Refresh, which looks up the
 * current shop anew and so holds no pointer to it between scenes.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/rewards/IUpgradeShop.h"
#include "game/events/SceneEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"

namespace Rerorod {

/// Tells how the player stands in the shop of upgrades, in the scenes that have one.
class UpgradeAnalyticsController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        RefreshOn<UpgradesPanelShown>();
        RefreshOn<UpgradePurchased>();
        RefreshOn<SceneLoadCompleted>();
    }

private:
    void Refresh() override {
        const auto shop = GameState::TryGetManager<IUpgradeShop>();
        // In a scene without a shop the method sends nothing, so the values sent last stay as they
        // are.
        if (!shop) return;
        Set(UserProperties::UpgradeShopAvailableItems, shop->GetAvailableToBuyUpgradeLevelsCount(false));
        Set(UserProperties::UpgradeShopRecommendedItems, shop->GetAvailableToBuyUpgradeLevelsCount(true));
        Set(UserProperties::UpgradeShopBoughtItems, shop->GetBoughtUpgradesCount());
    }
};

}  // namespace Rerorod
