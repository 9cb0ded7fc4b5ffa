/*
 * Keeps the energy user property in step with the player's lives and turns purchased changes into
 * events. A change of the amount and a change of the endless state both end in Refresh, which
 * reads the amount anew from the energy controller.
 */
#pragma once

#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/lives/EnergyController.h"
#include "game/events/ResourceEvents.h"

namespace Rerorod {

/// Tells the player's lives, and logs those that are bought.
class EnergyAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        RefreshOn<EndlessEnergyChanged>();
        On<EnergyChanged>([this](const EnergyChanged& change) {
            Refresh();
            if (change.IsPurchased)
                Analytics().LogEvent(LifePurchased(change.ChangeAmount, change.PriceHard, change.Reason));
        });
    }

private:
    void Refresh() override { Set(UserProperties::Energy, Game().EnergyController->EnergyAmount()); }
};

}  // namespace Rerorod
