#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "ql/json/JsonValue.h"
#include "ql/log/LogCallbacks.h"
#include "ql/packs/CdnResourcesIntervalDownloader.h"

namespace QL {

class ICrossPromoConfigSource;

struct CrossPromoConstants {
    static constexpr const char* RemoteConfigPathFormat = "{0}/crosspromoconfig.json";
    static constexpr const char* RemoteResourcePathFormat = "{0}/{1}_{2}.png";
    static constexpr const char* CachedResourcePathFormat = "{0}/CrossPromo/Cache/{1}";
    static constexpr const char* EmbeddedConfigPath = "CrossPromo/crosspromoconfig";
    static constexpr const char* EmbeddedResourcePathFormat = "CrossPromo/{0}";
    static constexpr const char* DefaultWindowResourceName = "window";
    static constexpr const char* DefaultButtonResourceName = "button";
    static inline const std::vector<std::string> DefaultResourceNames{DefaultWindowResourceName,
                                                                      DefaultButtonResourceName};
    static inline const std::vector<std::string> DefaultOptionalResourceNames;
};

/// All that the library knows of its host.
struct CrossPromoExternalSettings {
    QL::LogCallback LogCallback;
    DownloadIntervalSet ConfigDownloadInterval = DownloadIntervalSet::Default();
    DownloadIntervalSet ResourcesDownloadInterval = DownloadIntervalSet::Default();
    std::function<bool()> IsFeatureEnabledCallback;
    /// Where the promos' files lie; empty when there is no such place.
    std::function<std::string()> UrlCallback;
    std::function<void(const std::string& json)> SaveCallback;
    std::function<Runtime::DateTime()> CurrentTimeCallback;
    std::function<int32_t()> GlobalLevelIndexCallback;
    std::function<bool(const std::string& project)> IsAppInstalledCallback;
    std::function<void(const std::string& name, const JsonValue::Object& properties)>
        AmplitudeLogEventCallback;
    /// The pictures that every promo must have, and those that it may have.
    std::vector<std::string> ResourceNames = CrossPromoConstants::DefaultResourceNames;
    std::vector<std::string> OptionalResourceNames = CrossPromoConstants::DefaultOptionalResourceNames;
    /// Without one the library downloads its config itself.
    std::shared_ptr<ICrossPromoConfigSource> ConfigSourceOverride = nullptr;
    int32_t MaxActiveWebRequestsCount = 15;
    /// Has each refresh ask for the pictures of all promos, also of those that are ready.
    bool ManuallyTriggerResourcesProcessing = false;

    bool IsFeatureEnabled() const { return !IsFeatureEnabledCallback || IsFeatureEnabledCallback(); }

    template <class... Args>
    void Log(std::string_view pattern, const Args&... args) const {
        LogCallback(LogType::Log, Runtime::Format(pattern, args...));
    }
    template <class... Args>
    void LogError(std::string_view pattern, const Args&... args) const {
        LogCallback(LogType::Error, Runtime::Format(pattern, args...));
    }
};

}  // namespace QL
