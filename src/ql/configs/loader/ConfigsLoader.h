#pragma once

#include <optional>

#include "engine/objects/Ref.h"
#include "ql/configs/loader/ConfigsSettings.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "ql/core/VersionInfo.h"
#include "runtime/OrderedSet.h"

namespace QL {

class ConfigsUpdate;
class EngineContext;
class IConfigPackLoader;

/// Fired on the main thread when an update has ended, be it without success.
struct Configs_Updated {};

/// The loader of a game that ships with a full set of configs and replaces them by downloaded packs. An
/// update counts only when every pack arrived, was unpacked, fits its schemas and could be read; until then,
/// and after any failure, the last good configs stay in use. Downloaded copies lie in the player's data
/// folder, and "configs.xml" beside them remembers their checksums: a copy that was damaged since is dropped,
/// and the embedded one serves in its place. Another version of the program starts with its own embedded
/// configs.
class ConfigsLoader : public IConfigsLoader {
public:
    ConfigsLoader(VersionInfo version, EngineContext& engineContext,
                  std::shared_ptr<const ConfigsSettings> settings,
                  std::shared_ptr<IConfigPackLoader> packLoader);
    ~ConfigsLoader() override;

    Engine::Promise<> DownloadNewestConfigs() override;
    bool CanStartDownloadNewConfigs() const override;
    void ResetLastLoadTime() override;

    void ClearEmbeddedConfigs() override { _embeddedConfigs.Clear(); }
    void ClearSavedConfigs() override { _configsFromSave.Clear(); }
    void SetConfigPreprocessor(ConfigPreprocessor preprocessor) override {
        _preprocessor = std::move(preprocessor);
    }

protected:
    ConfigPtr GetLatestConfig(const ConfigClass& type, const std::string& variant) override;
    ConfigPtr GetEmbeddedConfig(const ConfigClass& type, const std::string& variant) override;
    ConfigPtr GetOutdatableConfig(const ConfigClass& type, bool& isOutdated,
                                  const std::string& variant) override;
    void UnloadConfig(const ConfigClass& type, const std::string& variant) override;
    bool HasSavedFile(const std::string& filename) const override { return _savedEntries.Contains(filename); }
    ConfigPtr ReadSavedConfig(const ConfigClass& type, const std::string& variant) override;
    Engine::XmlDocument ReadEmbeddedAsset(const ConfigClass& type, const std::string& variant) const override;
    ConfigPtr ReadEmbeddedConfig(const ConfigClass& type, const Engine::XmlDocument& asset,
                                 const std::string& variant) override;

private:
    // By unique file name.
    using Configs = Runtime::OrderedMap<std::string, ConfigPtr>;
    /// Empty when the document cannot be read. A config that refused part of it is still of use.
    struct ReadConfig {
        ConfigPtr Config;
        bool IsLoaded = false;
    };

    void ProcessUpdate();
    void StopUpdate();
    bool IsDownloadAllowedByTime() const;
    bool TakeNewConfigs(const ConfigsUpdate& update);

    ReadConfig Read(const ConfigClass& type, const std::string& variant,
                    const Engine::XmlDocument& document) const;
    ConfigPtr GetFromSave(const ConfigClass& type, const std::string& variant);
    void LoadState();
    static Engine::XmlDocument ComposeList(const VersionInfo& version,
                                           const Runtime::OrderedMap<std::string, uint32_t>& savedEntries,
                                           const Runtime::OrderedSet<std::string>& downloadedPacks);

    const VersionInfo _version;
    const Engine::Ref<EngineContext> _engineContext;
    const std::shared_ptr<const ConfigsSettings> _settings;
    const std::shared_ptr<IConfigPackLoader> _packLoader;
    ConfigPreprocessor _preprocessor;

    Configs _embeddedConfigs;
    Configs _configsFromSave;
    Runtime::OrderedMap<std::string, uint32_t> _savedEntries;  // checksums of the saved files
    Runtime::OrderedSet<std::string> _downloadedPacks;

    std::unique_ptr<ConfigsUpdate> _update;  // while one runs
    std::optional<double> _lastRequestTime;
    bool _isLastUpdateGood = false;
};

}  // namespace QL
