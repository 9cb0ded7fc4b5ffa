/*
 * Finds the entry for the current platform in a JSON resource and keeps the outcome. CurrentConfig
 * starts the load on its first call, TryLoadConfig reads and parses the text, and SelectPlatform
 * picks the entry and checks its required fields. A missing resource, bad JSON or an incomplete
 * entry is logged and gives an empty result, so callers need to tell apart only config and no
 * config.
 */
#include "libs/ad_network/config/AppConfigProvider.h"

#include <utility>

#include "engine/files/Resources.h"
#include "libs/ad_network/DescribeRecord.h"
#include "libs/ad_network/Json.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

DESCRIBE_RECORD(AdAppConfig, "Config", Name, Bundle, ExchangeId, DefaultInterstitialPlacementKey,
                DefaultRewardedPlacementKey, AppStore)
DESCRIBE_RECORD(RuntimeConfig, "Config", Apps)

const std::optional<AdAppConfig>& AppConfigProvider::CurrentConfig() {
    // The flag is set before the load and whatever its outcome, so a failed load is not tried
    // again. The empty optional alone couldn't tell "not tried yet" from "nothing found".
    if (!std::exchange(_isInitialized, true)) _currentConfig = TryLoadConfig();
    return _currentConfig;
}

std::optional<AdAppConfig> AppConfigProvider::TryLoadConfig() const {
    const QL::PrefixedLog log(_context.Common.LogCallback, "Quenlor.AppConfigProvider");
    log.Info("TryLoadConfig: started");
    const std::optional<std::string> json = Engine::Resources::Shared().Text(RuntimeConfigPath);
    if (!json) {
        log.Warning("TryLoadConfig: config not found at 'Resources/{0}.json'", RuntimeConfigPath);
        return {};
    }
    log.Info("TryLoadConfig: found RuntimeConfig json: '{0}'", *json);
    try {
        const auto config = ReadJson<RuntimeConfig>(*json);
        // Either the whole document or its Apps may be null. Apps that are present but empty pass
        // here, and SelectPlatform then finds no entry.
        if (config && config->Apps) return SelectPlatform(*config->Apps);
        log.Error("TryLoadConfig: invalid RuntimeConfig from json: '{0}'", *json);
    } catch (...) {
        log.Error("TryLoadConfig: failed to parse RuntimeConfig from json: '{0}'", *json);
        _context.ReportCaught();
    }
    return {};
}

std::optional<AdAppConfig> AppConfigProvider::SelectPlatform(const RuntimeConfig::Platforms& apps) const {
    const QL::PrefixedLog log(_context.Common.LogCallback, "Quenlor.AppConfigProvider");
    std::vector<std::string> platforms;
    for (const auto& [name, app] : apps) platforms.push_back(name);
    log.Info("TryLoadConfig: found config with {0} platforms: {1}", platforms.size(),
             Runtime::Join(", ", platforms));

    const std::string& platform = CurrentPlatform();
    log.Info("TryLoadConfig: target platform is '{0}'", platform);
    if (platform.empty()) {
        log.Info("TryLoadConfig: target platform is empty, leave uninitialized");
        return {};
    }
    const AdAppConfig* app = apps.Find(platform);
    if (!app) {
        log.Info("TryLoadConfig: no app config found for platform '{0}'", platform);
        return {};
    }
    log.Info("TryLoadConfig: app config found for platform '{0}': Name = '{1}', ExchangeID = '{2}'", platform,
             app->Name, app->ExchangeId);

    const char* missing = nullptr;
    // Only the first fault is reported. The two placement keys are joined because one is enough:
    // "" and "abc" pass, "" and " " do not. RemoteConfigLoader builds its address from the name,
    // so that may not be blank.
    if (Runtime::IsBlank(app->Name))
        missing = "name";
    else if (Runtime::IsBlank(app->DefaultInterstitialPlacementKey + app->DefaultRewardedPlacementKey))
        missing = "DefaultInterstitialPlacementKey and DefaultRewardedPlacementKey";
    // Returned as a copy, because the entry belongs to the parsed config, which TryLoadConfig
    // destroys when it returns.
    if (!missing) return *app;
    log.Error("TryLoadConfig: app config found for platform '{0}' but it has empty {1}", platform, missing);
    return {};
}

}  // namespace Quenlor::Ostrel
