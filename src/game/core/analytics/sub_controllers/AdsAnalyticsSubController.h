/*
 * Keeps one user property in step with the ads' config by listening for config reloads. It has no
 * Refresh of its own, so PostInit sets nothing and the value waits for a reload.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/events/SceneEvents.h"

namespace Rerorod {

/// Tells which variant of the ads' config the player has.
class AdsAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        On<ConfigReloaded>([this](const ConfigReloaded& reload) {
            const std::string& name = reload.ConfigName;
            if (name != "AdsConfig") return;
            const std::string variant = OrvantaContext::Instance().ConfigsLoader->ChooseVariant(name, {});
            // Variant "b" gives "AdsConfig_b"; no variant gives plain "AdsConfig".
            Set(UserProperties::AdConfig, variant.empty() ? name : name + "_" + variant);
        });
    }
};

}  // namespace Rerorod
