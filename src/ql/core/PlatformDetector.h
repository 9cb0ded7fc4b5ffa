#pragma once

#include <string>

#include "engine/device/Device.h"

namespace QL {

/// What kind of device the program runs on.
struct PlatformDetector {
    static Engine::Platform GetPlatform() { return Engine::Device::Shared().Profile.Platform; }
    static bool IsMobileRuntimePlatform() { return Engine::Device::Shared().Profile.IsMobile(); }
    static bool IsDesktopRuntimePlatform() { return Engine::Device::Shared().Profile.IsDesktop(); }
    static bool IsWebRuntimePlatform() { return GetPlatform() == Engine::Platform::Web; }
};

/// The store that the program came from, by the names that servers and configs know: "google", "ios",
/// "amazon".
struct StoreDetector {
    static std::string CurrentStore();
};

struct NetworkReachabilityDetector {
    static Engine::NetworkReachability GetNetworkReachability() {
        return Engine::Device::Shared().Reachability();
    }
};

}  // namespace QL
