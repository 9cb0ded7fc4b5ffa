/*
 * Once PostInit runs, the migration mark held by the currency controller is turned into a single
 * economy event.
 */
#pragma once

#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/rewards/CurrencyController.h"

namespace Rerorod {

/// Logs, once, that an old save's coins were converted.
class CurrencyAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void PostInit() override {
        if (!Game().CurrencyController->IsMigrated050()) return;
        Analytics().LogEvent(EconomyMigration(true));
        // Without this reset a later PostInit would find the mark still set and log the conversion
        // again.
        Game().CurrencyController->ResetMigration050();
    }
};

}  // namespace Rerorod
