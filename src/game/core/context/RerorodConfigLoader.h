#pragma once

#include <memory>
#include <set>
#include <string>

#include "ql/configs/loader/ConfigsLoader.h"

namespace Rerorod {

/// What the player's A/B tests change about the game's configs.
class IConfigOverrides {
public:
    virtual ~IConfigOverrides() = default;

    /// The variant to read in place of the one that is asked for; the same when no test replaces it.
    virtual std::string TryReplaceConfigVariant(const std::string& configName,
                                                const std::string& variant) const = 0;
    /// Whether tests change values of the config, so that the copy in memory may be out of date.
    virtual bool CheckNeedUnload(const std::string& configName, const std::string& variant) const = 0;
    /// Writes the tests' values into the document, just before the config is read from it.
    virtual void TryOverrideConfig(const Engine::XmlNode& root, const std::string& configName,
                                   const std::string& variant) const = 0;
};

/// The game's config loader: it lets the player's A/B tests have their say about each config that is asked
/// for. As long as there are none, it hands out configs as they are.
class RerorodConfigLoader : public QL::ConfigsLoader {
public:
    RerorodConfigLoader(QL::VersionInfo version, QL::EngineContext& engineContext,
                        std::shared_ptr<const QL::ConfigsSettings> settings,
                        std::shared_ptr<QL::IConfigPackLoader> packLoader);

    /// The last one counts, for as long as it lives.
    void SetOverrides(std::weak_ptr<const IConfigOverrides> overrides) { _overrides = std::move(overrides); }
    void UnloadAllConfigs() {
        ClearEmbeddedConfigs();
        ClearSavedConfigs();
    }
    /// Why the game could not use the document as that config; empty when it can.
    std::string FindFault(const std::string& configName, const Engine::XmlNode& root) const;
    /// The variant that is read when this one is asked for: the tests' choice, unless it is not there.
    std::string ChooseVariant(const std::string& configName, const std::string& variant);

protected:
    ConfigPtr GetLatestConfig(const QL::ConfigClass& type, const std::string& variant) override;
    ConfigPtr GetEmbeddedConfig(const QL::ConfigClass& type, const std::string& variant) override;
    ConfigPtr GetOutdatableConfig(const QL::ConfigClass& type, bool& isOutdated,
                                  const std::string& variant) override;
    void UnloadConfig(const QL::ConfigClass& type, const std::string& variant) override;

private:
    std::string Prepare(const QL::ConfigClass& type, const std::string& variant);
    bool PreprocessConfig(const Engine::XmlNode& root, const std::string& configName,
                          const std::string& variant) const;

    const std::shared_ptr<const QL::ConfigsSettings> _settings;
    std::weak_ptr<const IConfigOverrides> _overrides;
    std::set<std::pair<std::string, std::string>> _overridden;  // names and variants
};

}  // namespace Rerorod
