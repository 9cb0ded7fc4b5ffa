/*
 * Mirrors into a user property whether the double first purchase is active. The start and end
 * events merely trigger Refresh, which asks the purchases controller for the present state, so
 * both need no handler of their own.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SaleEvents.h"

namespace Rerorod {

/// Tells whether the player's first purchase would count double.
class IapAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        RefreshOn<DoublePurchaseStarted>();
        RefreshOn<DoublePurchaseEnded>();
    }

private:
    void Refresh() override {
        Set(UserProperties::DoublePurchaseEnabled, Game().PurchasesController->IsDoubleFirstPurchaseActive());
    }
};

}  // namespace Rerorod
