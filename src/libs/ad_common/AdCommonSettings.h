#pragma once

#include <functional>

#include "engine/device/Device.h"
#include "ql/log/LogCallbacks.h"

namespace Quenlor {

struct NetworkReachabilityDetector {
    static Engine::NetworkReachability GetNetworkReachability() {
        return Engine::Device::Shared().Reachability();
    }
};

/// All that the ad libraries know of their host: how to silence it, where to report, and whether it is
/// online. Without log callbacks they report to the engine's console. Everybody keeps a copy.
class AdCommonSettings {
public:
    /// While `isElevatedLogLevelEnabled` says so, every line but an error is passed on as a warning: that
    /// gets it through the filter of a shipped game.
    explicit AdCommonSettings(std::function<void(bool isMuted)> backgroundMuteCallback = {},
                              QL::LogCallback logCallback = {}, QL::LogFormatCallback logFormatCallback = {},
                              QL::LogExceptionCallback logExceptionCallback = {},
                              std::function<bool()> isElevatedLogLevelEnabled = {});

    template <class... Args>
    void Log(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(QL::LogType::Log, pattern, args...);
    }
    template <class... Args>
    void LogWarning(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(QL::LogType::Warning, pattern, args...);
    }
    /// Gives false, for checks that end with it.
    template <class... Args>
    bool LogError(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(QL::LogType::Error, pattern, args...);
        return false;
    }

    bool IsInternetReachable() const {
        return InternetReachabilityCallback() != Engine::NetworkReachability::NotReachable;
    }

    // None of them is empty.
    std::function<void(bool isMuted)> BackgroundMuteCallback;
    QL::LogCallback LogCallback;
    QL::LogFormatCallback LogFormatCallback;
    QL::LogExceptionCallback LogExceptionCallback;
    std::function<Engine::NetworkReachability()> InternetReachabilityCallback;
};

}  // namespace Quenlor
