#pragma once

#include "game/core/abtests/AbTestController.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/ProgressAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/VersionAnalyticsSubController.h"
#include "game/events/ServiceEvents.h"

namespace Rerorod {

/// Tells of the player's A/B tests: each is a property, with the group as its value.
class AbTestAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    static constexpr const char* Prefix = "ab_test_";

    void Init() override {
        RefreshOn<AbTestChangedVariant>();
        On<AbTestStarted>([this](const AbTestStarted& test) {
            // A test can start while the save loads, before the others have had their turn.
            Refresh();
            Owner.GetController<ProgressAnalyticsSubController>()->UpdateUserProperties(false);
            Owner.GetController<VersionAnalyticsSubController>()->UpdateUserProperties();
            Analytics().LogEvent(AbTestStartedEvent(test.TestName, test.TestGroup, test.Reason));
        });
        On<AbTestRemoved>([this](const AbTestRemoved& test) {
            Refresh();
            Analytics().LogEvent(AbTestFinished(test.TestName, test.TestGroup, test.Reason));
        });
    }

private:
    void Refresh() override {
        for (const auto& [test, group] : Game().AbTestController->ActiveTests())
            Set(test.starts_with(Prefix) ? test : Prefix + test, group);
        const std::string variant = Game().AbTestController->AfCampaignTestConfigVariant();
        Set(UserProperties::AbTestConfigVariant, variant.empty() ? "no_variant" : variant);
    }
};

}  // namespace Rerorod
