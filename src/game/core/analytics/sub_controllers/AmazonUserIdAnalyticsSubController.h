#pragma once

#include "game/basics/Configs.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/shop/PurchasesController.h"
#include "ql/core/IntervalAsyncUpdater.h"

namespace Rerorod {

/// Tells the player's id in Amazon's store, which names it some time after the start.
class AmazonUserIdAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void PostInit() override {
        Set(UserProperties::AmazonUserId, "");
        if (Configs::IsAmazon()) _intervalAsyncUpdater.Start();
    }

private:
    void Refresh() override {
        const std::string id = Game().PurchasesController->AmazonUserId();
        if (id.empty()) return;
        _intervalAsyncUpdater.Stop();
        Set(UserProperties::AmazonUserId, id);
    }

    QL::IntervalAsyncUpdater _intervalAsyncUpdater{[this] { Refresh(); }};
};

}  // namespace Rerorod
