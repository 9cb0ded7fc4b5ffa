#include "game/core/context/RerorodConfigLoader.h"

#include "game/basics/Configs.h"
#include "ql/configs/loader/StrictReading.h"

namespace Rerorod {

RerorodConfigLoader::RerorodConfigLoader(QL::VersionInfo version, QL::EngineContext& engineContext,
                                         std::shared_ptr<const QL::ConfigsSettings> settings,
                                         std::shared_ptr<QL::IConfigPackLoader> packLoader)
    : ConfigsLoader(version, engineContext, settings, std::move(packLoader)), _settings(settings) {
    SetConfigPreprocessor(
        [this](const Engine::XmlNode& root, const std::string& configName, const std::string& variant) {
            return PreprocessConfig(root, configName, variant);
        });
}

RerorodConfigLoader::ConfigPtr RerorodConfigLoader::GetLatestConfig(const QL::ConfigClass& type,
                                                                    const std::string& variant) {
    return ConfigsLoader::GetLatestConfig(type, Prepare(type, variant));
}

RerorodConfigLoader::ConfigPtr RerorodConfigLoader::GetEmbeddedConfig(const QL::ConfigClass& type,
                                                                      const std::string& variant) {
    return ConfigsLoader::GetEmbeddedConfig(type, Prepare(type, variant));
}

RerorodConfigLoader::ConfigPtr RerorodConfigLoader::GetOutdatableConfig(const QL::ConfigClass& type,
                                                                        bool& isOutdated,
                                                                        const std::string& variant) {
    return ConfigsLoader::GetOutdatableConfig(type, isOutdated, Prepare(type, variant));
}

void RerorodConfigLoader::UnloadConfig(const QL::ConfigClass& type, const std::string& variant) {
    ConfigsLoader::UnloadConfig(type, TryReplaceConfigVariant(type, variant));
}

std::string RerorodConfigLoader::FindFault(const std::string& configName, const Engine::XmlNode& root) const {
    const QL::ConfigSetup* setup = _settings->RegisteredConfigs.Find(configName);
    return setup && _settings->Classes ? QL::FindFault(*setup, *_settings->Classes, root) : "";
}

std::string RerorodConfigLoader::TryReplaceConfigVariant(const QL::ConfigClass& type,
                                                         const std::string& variant) const {
    const auto overrides = _overrides.lock();
    return overrides ? overrides->TryReplaceConfigVariant(type.Name, variant) : variant;
}

std::string RerorodConfigLoader::Prepare(const QL::ConfigClass& type, const std::string& variant) {
    const std::string wanted = TryReplaceConfigVariant(type, variant);
    const auto overrides = _overrides.lock();
    // Once more after the last override has gone, or the copy in memory would keep its values.
    const bool wasOverridden = _overridden.erase({type.Name, wanted}) > 0;
    const bool isOverridden = overrides && overrides->CheckNeedUnload(type.Name, wanted);
    if (isOverridden) _overridden.emplace(type.Name, wanted);
    if (isOverridden || wasOverridden) ConfigsLoader::UnloadConfig(type, wanted);
    return wanted;
}

/// The settings' flags stand for the server's, so that tests of players may still change them.
static bool SetFeatureFlags(Engine::XmlNode root) {
    const auto& flags = Configs::Current().FeatureFlags;
    for (const auto& [name, value] : flags) {
        Engine::XmlNode features = root.Child("features");
        (features ? features : root.Append("features")).SetAttribute(name, value);
    }
    return !flags.empty();
}

bool RerorodConfigLoader::PreprocessConfig(const Engine::XmlNode& root, const std::string& configName,
                                           const std::string& variant) const {
    // No test may change the tests, hide scenes or talk a deprecated client into going on.
    if (configName == "AbTestConfig" || configName == "BundleConfig" || configName == "VersionConfig")
        return false;
    const bool hasFlags = configName == "DefsConfig" && SetFeatureFlags(root);
    const auto overrides = _overrides.lock();
    if (overrides) overrides->TryOverrideConfig(root, configName, variant);
    return hasFlags || overrides;
}

}  // namespace Rerorod
