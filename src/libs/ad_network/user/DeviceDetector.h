#pragma once

#include "engine/device/Device.h"
#include "libs/ad_network/AdNetworkSettings.h"

namespace Quenlor::Ostrel {

/// The device, as the exchanges are told of it.
struct DeviceDetector {
    static std::string Model() { return Engine::Device::Shared().Model; }
    static std::string OperationSystem() { return Engine::Device::Shared().OperatingSystem; }
    static bool IsMobilePlatform() { return Engine::Device::Shared().Profile.IsMobile(); }
    /// OpenRTB's numbers for "mobile or tablet" and "personal computer".
    static int32_t DeviceType() { return IsMobilePlatform() ? 1 : 2; }
};

struct UserAgentProvider {
    /// The engine has no version but the app's.
    static std::string UserAgent() {
        return "OrvantaEngine/" + Engine::Device::Shared().AppVersion + " com.ql.adnetwork/" +
               AdNetworkConfig::Version;
    }
};

}  // namespace Quenlor::Ostrel
