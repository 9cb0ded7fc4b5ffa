#pragma once

#include <functional>
#include <set>
#include <string>

#include "engine/device/Device.h"
#include "engine/objects/Ref.h"
#include "ql/log/LogCallbacks.h"

namespace Engine {
class SceneObject;
}

namespace QL {

/// What the application tells the analytics client: where the server is, when events are wanted, and where
/// the client's own reports go.
struct CustomAnalyticsSettings {
    struct Defaults {
        /// These pass every white list.
        static inline const std::set<std::string> CommonWhiteListedEvents = {"level_start", "level_won",
                                                                             "level_losed", "level_quit"};
        static Engine::NetworkReachability InternetReachabilityCallback() {
            return Engine::Device::Shared().Reachability();
        }
    };

    /// Carries the component that gives the client its frames.
    Engine::Ref<Engine::SceneObject> Context = {};
    std::string Store = {};
    /// The server's base address. Without one nothing is stored and nothing is sent.
    std::string Endpoint = {};
    std::string AppId = {};
    std::string ApiKey = {};
    std::string AppVersion = {};
    /// While it says no, events and properties are dropped, and what is queued waits.
    std::function<bool()> IsEnabled = [] { return true; };
    bool SendCustomUserIdToAmplitude = true;
    /// Asks IpEchoUrl, which answers with the caller's address as plain text, for the property "ip".
    bool UseObsoleteIpResolver = false;
    std::string IpEchoUrl = {};
    bool EventParamsLoggingEnabled = false;
    QL::LogCallback LogCallback = {};
    QL::LogFormatCallback LogFormatCallback = {};
    QL::LogExceptionCallback LogExceptionCallback = {};
    std::set<std::string> WhiteListedEvents = {};
    bool WhiteListAllEvents = true;
    std::function<Engine::NetworkReachability()> InternetReachabilityCallback =
        &Defaults::InternetReachabilityCallback;

    static constexpr int MaxBatchSize = 30;
    static constexpr int QueueSizeHardLimit = 2000;
    static constexpr int HardLimitTrimSize = 50;
    static constexpr Runtime::TimeSpan DefaultFlushInterval{30 * Runtime::TimeSpan::TicksPerSecond};
    static constexpr int ConnectionErrorRetryCount = 10;
    static constexpr int ServerErrorRetryCount = 5;
    static constexpr int ValidationRetryCount = 2;
    static constexpr Runtime::TimeSpan BaseRetryCommonDelay{2 * Runtime::TimeSpan::TicksPerSecond};
    static constexpr Runtime::TimeSpan BaseRetryConnectionDelay{10 * Runtime::TimeSpan::TicksPerSecond};
    static constexpr int RequestTimeoutSeconds = 30;

    bool IsWhiteListed(const std::string& eventName) const {
        return WhiteListAllEvents || WhiteListedEvents.contains(eventName) ||
               Defaults::CommonWhiteListedEvents.contains(eventName);
    }
    bool IsReachable() const {
        return InternetReachabilityCallback() != Engine::NetworkReachability::NotReachable;
    }

    template <class... Args>
    void Trace(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(LogType::Log, pattern, args...);
    }
    template <class... Args>
    void TraceWarning(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(LogType::Warning, pattern, args...);
    }
    template <class... Args>
    void TraceError(std::string_view pattern, const Args&... args) const {
        LogFormatCallback(LogType::Error, pattern, args...);
    }
    /// No failure of analytics reaches the game: it is reported, and the answer is false.
    template <class Action>
    bool Guard(const Action& action) const {
        try {
            action();
            return true;
        } catch (...) {
            LogExceptionCallback(Runtime::ExceptionPtr::Current());
            return false;
        }
    }
};

}  // namespace QL
