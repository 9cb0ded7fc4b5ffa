/*
 * Describes the device, the connection and the language to analytics. Refresh sends the whole set
 * of device properties, while a change of the network updates the connection alone. A changed
 * language goes straight to the analytics service instead of into a user property here.
 */
#pragma once

#include "engine/device/Device.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/localization/LocalizationSystem.h"
#include "game/events/SceneEvents.h"

namespace Rerorod {

/// Tells of the device, its connection and its language.
class SystemAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        On<NetworkReachabilityChanged>([](const NetworkReachabilityChanged&) { UpdateConnection(); });
        On<SettingsLanguageChanged>(
            [](const SettingsLanguageChanged& change) { Analytics().SetLanguage(change.Language); });
    }

private:
    void Refresh() override {
        Engine::Device& device = Engine::Device::Shared();
        const Engine::Screen& screen = device.Profile.Screen;
        Set(UserProperties::SystemTotalRam, device.MemoryMb);
        // The casts keep the fraction: whole-number division would turn 1920 by 1080 into 1
        // instead of about 1.78.
        Set(UserProperties::AspectRatio,
            static_cast<float>(screen.Height) / static_cast<float>(screen.Width));
        Set(UserProperties::ResolutionW, screen.Width);
        Set(UserProperties::ResolutionH, screen.Height);
        Set(UserProperties::Resolution, Runtime::Format("{0}x{1}", screen.Width, screen.Height));
        // Lower case gives the same id one spelling, whatever case the device reports.
        Set(UserProperties::UserId, Runtime::ToLower(device.UniqueId()));
        UpdateConnection();
    }
    // Static, so that the network handler can call it without capturing this object.
    static void UpdateConnection() {
        Set(UserProperties::InternetConnection, InternetWatcher::IsInternetAvailable());
    }
};

}  // namespace Rerorod
