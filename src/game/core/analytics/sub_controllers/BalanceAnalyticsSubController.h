/*
 * Copies two currency balances into user properties, once after the save is loaded and again on
 * every currency change.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/events/ResourceEvents.h"

namespace Rerorod {

/// Tells the player's coins and trophies.
class BalanceAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override { RefreshOn<CurrencyChanged>(); }

private:
    // Reads both balances whichever currency changed, so the handler needs nothing from the event.
    void Refresh() override {
        Set(UserProperties::SoftCurrency, Game().CurrencyController->GetCurrencyValue(CurrencyType::Soft));
        Set(UserProperties::PrestigeCurrency,
            Game().CurrencyController->GetCurrencyValue(CurrencyType::Prestige));
    }
};

}  // namespace Rerorod
