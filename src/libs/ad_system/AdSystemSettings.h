#pragma once

#include <functional>
#include <string>

#include "engine/tasks/Clock.h"
#include "ql/json/JsonValue.h"
#include "runtime/DateTime.h"

namespace Quenlor {

struct AdSystemConfig {
    static constexpr const char* Version = "6.4.0";
};

/// What the ad system needs of its host. Callbacks without a default may stay empty. Left as they are, the
/// settings give a system that shows its built-in ads, reports nothing, and keeps its history among the
/// device's preferences.
struct AdSystemSettings {
    using LogEventCallback =
        std::function<void(const std::string& name, const QL::JsonValue::Object& parameters)>;

    LogEventCallback AppsFlyerLogEventCallback = {};
    std::function<bool()> IsPlayerPayerCallback = {};
    std::function<float()> TotalMoneySpentCallback = {};
    LogEventCallback AmplitudeLogEventCallback = {};
    std::function<void(const std::string& name, const std::string& value)> SetUserPropertyCallback = {};
    /// Of its own creatives, and of the ad network's.
    bool SendInternalAdWatchEvents = false;
    bool SendThirdPartyAdWatchEvents = false;

    bool IsRemoteAssetDownloadEnabled = false;
    bool DownloadRemoteConfigImmediately = true;
    Runtime::TimeSpan RemoteConfigFailRetryInterval = Runtime::TimeSpan::FromMinutes(15);
    Runtime::TimeSpan RemoteConfigSuccessRetryInterval = Runtime::TimeSpan::FromHours(1);
    Runtime::TimeSpan RemoteResourceFailRetryInterval = Runtime::TimeSpan::FromMinutes(3);
    Runtime::TimeSpan ConnectionRetryInterval = Runtime::TimeSpan::FromSeconds(3);
    bool UseETagCaching = true;
    /// The folder with the config and the creatives' files; nothing is downloaded while it is empty.
    std::function<std::string()> RemoteUrlCallback = {};

    std::function<Runtime::DateTime()> GameTimeCallback = [] { return Engine::Clock::Get().UtcNow; };
    std::function<bool()> IsFeatureEnabledCallback = [] { return true; };
    /// A host that keeps the history itself hands it back through LoadGlobalState.
    std::function<void(const std::string& json)> SaveCallback = {};
    std::function<bool(const std::string& appId)> IsAppInstalledCallback = [](const std::string&) {
        return false;
    };
    std::function<bool()> IsAdNetworkEnabledCallback = [] { return false; };
};

}  // namespace Quenlor
