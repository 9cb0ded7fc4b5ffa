#include "game/core/context/RerorodConfigLoader.h"

#include "game/basics/Configs.h"
#include "ql/configs/loader/StrictReading.h"
#include "ql/log/LogOnce.h"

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
    const std::string chosen = Prepare(type, variant);
    const ConfigPtr config = ConfigsLoader::GetOutdatableConfig(type, isOutdated, chosen);
    const auto overrides = _overrides.lock();
    // It stands in for another one, which may still come.
    isOutdated |= overrides && overrides->TryReplaceConfigVariant(type.Name, variant) != chosen;
    return config;
}

void RerorodConfigLoader::UnloadConfig(const QL::ConfigClass& type, const std::string& variant) {
    ConfigsLoader::UnloadConfig(type, ChooseVariant(type.Name, variant));
}

std::string RerorodConfigLoader::FindFault(const std::string& configName, const Engine::XmlNode& root) const {
    const QL::ConfigSetup* setup = _settings->RegisteredConfigs.Find(configName);
    return setup && _settings->Classes ? QL::FindFault(*setup, *_settings->Classes, root) : "";
}

std::string RerorodConfigLoader::ChooseVariant(const std::string& configName, const std::string& variant) {
    const auto overrides = _overrides.lock();
    const std::string wanted = overrides ? overrides->TryReplaceConfigVariant(configName, variant) : variant;
    const QL::ConfigSetup* setup = _settings->RegisteredConfigs.Find(configName);
    if (wanted == variant || !setup || ConfigsLoader::GetLatestConfig(*setup, wanted)) return wanted;
    QL::LogErrorOnce(QL::LogTag::Configs, "An A/B test asks for {0}, which is not there or cannot be read",
                     QL::ConfigsUtils::GetUniqueConfigFileName(configName, wanted));
    return variant;
}

/// The settings' flags stand for the server's, so that tests of players may still change them.
static bool HasSettingsFlags(const std::string& configName) {
    return configName == "DefsConfig" && !Configs::Current().FeatureFlags.empty();
}

/// No test may change values of these: that would change the tests, hide scenes or talk a deprecated client
/// into going on. Which variant of them is read is up to tests all the same.
static bool KeepsItsValues(const std::string& configName) {
    return configName == "AbTestConfig" || configName == "BundleConfig" || configName == "VersionConfig";
}

std::string RerorodConfigLoader::Prepare(const QL::ConfigClass& type, const std::string& variant) {
    const std::string wanted = ChooseVariant(type.Name, variant);
    const auto overrides = _overrides.lock();
    // Once more after the last override has gone, or the copy in memory would keep its values.
    const bool wasOverridden = _overridden.erase({type.Name, wanted}) > 0;
    // An update reads its configs as they came.
    const bool isOverridden = HasSettingsFlags(type.Name) || (overrides && !KeepsItsValues(type.Name) &&
                                                              overrides->CheckNeedUnload(type.Name, wanted));
    if (isOverridden) _overridden.emplace(type.Name, wanted);
    if (isOverridden || wasOverridden) ConfigsLoader::UnloadConfig(type, wanted);
    return wanted;
}

static void SetFeatureFlags(Engine::XmlNode root) {
    for (const auto& [name, value] : Configs::Current().FeatureFlags) {
        Engine::XmlNode features = root.Child("features");
        (features ? features : root.Append("features")).SetAttribute(name, value);
    }
}

bool RerorodConfigLoader::PreprocessConfig(const Engine::XmlNode& root, const std::string& configName,
                                           const std::string& variant) const {
    if (KeepsItsValues(configName)) return false;
    const bool hasFlags = HasSettingsFlags(configName);
    if (hasFlags) SetFeatureFlags(root);
    const auto overrides = _overrides.lock();
    if (overrides) overrides->TryOverrideConfig(root, configName, variant);
    return hasFlags || overrides;
}

}  // namespace Rerorod
