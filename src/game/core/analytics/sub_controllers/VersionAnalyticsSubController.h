/*
 * Keeps two config versions in the owner's saved keys and copies them into user properties.
 * Refresh stores the current version and, in the first session, the start version too. The
 * properties are then read back from the keys, so keys have to be written before
 * UpdateUserProperties runs.
 */
#pragma once

#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/environment/VersionController.h"
#include "game/events/SceneEvents.h"

namespace Rerorod {

/// Tells with which configs the player began, and which count now.
class VersionAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        On<ConfigVersionUpdated>([this](const ConfigVersionUpdated& update) {
            // The new version is taken from the event itself, and the start version is left alone.
            Owner.SetStateKey(LastConfigVersionKey, update.NewVersion);
            UpdateUserProperties();
        });
        Refresh();
    }
    void PostInit() override {
        const std::string startVersion = Owner.GetStateKey("start_app_version");  // from older clients
        if (!startVersion.empty()) Analytics().SetStartVerson(startVersion);
        Refresh();
    }
    void UpdateUserProperties() {
        SetFromStateKey(UserProperties::StartConfigVersion, StartConfigVersionKey);
        SetFromStateKey(UserProperties::ConfigVersion, LastConfigVersionKey);
    }

private:
    static constexpr const char* LastConfigVersionKey = "last_config_version";
    static constexpr const char* StartConfigVersionKey = "start_config_version";

    void Refresh() override {
        const std::string version = Game().VersionController->Version();
        Owner.SetStateKey(LastConfigVersionKey, version);
        // Later sessions skip this write, so the key keeps the version of the first session while
        // the last version moves on.
        if (Game().IsFirstSession) Owner.SetStateKey(StartConfigVersionKey, version);
        UpdateUserProperties();
    }
    void SetFromStateKey(const char* property, const char* key) {
        // An empty value counts as missing: the property is not sent, rather than overwritten with
        // nothing.
        if (const std::string value = Owner.GetStateKey(key); !value.empty()) Set(property, value);
    }
};

}  // namespace Rerorod
