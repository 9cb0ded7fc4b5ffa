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

/// The store that the program came from, by the names that servers and configs know.
struct StoreDetector {
    static constexpr const char* MsStoreName = "msstore";
    static constexpr const char* UdpStoreName = "udp";
    static constexpr const char* AppleStoreName = "ios";
    static constexpr const char* GoogleStoreName = "google";
    static constexpr const char* AmazonStoreName = "amazon";
    static constexpr const char* SteamStoreName = "steam";
    static constexpr const char* AgRuStoreName = "agru";

    static std::string CurrentStore();
    static std::string CurrentAndroidStore();
};

struct NetworkReachabilityDetector {
    static Engine::NetworkReachability GetNetworkReachability() {
        return Engine::Device::Shared().Reachability();
    }
};

}  // namespace QL
