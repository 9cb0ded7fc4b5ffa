#pragma once

#include <functional>

#include "engine/tasks/Promise.h"
#include "engine/xml/XmlDocument.h"
#include "ql/configs/loader/ConfigsUtils.h"
#include "ql/configs/loader/IConfig.h"

namespace QL {

/// May change a config's root element before the config is read from it.
using ConfigPreprocessor = std::function<bool(const Engine::XmlNode& root, const std::string& configName,
                                              const std::string& variant)>;

/// Where the whole game gets its configs. Each is an object of a config class, read when it is first asked
/// for and then kept: everybody gets the same object until an update brings a newer one, which leaves the old
/// object untouched for those who still hold it. A class may have several documents, told apart by a variant;
/// the empty variant is the ordinary one. Main thread only.
class IConfigsLoader {
public:
    virtual ~IConfigsLoader() = default;

    /// The copy that the last good update saved, else the one that ships with the program; null when neither
    /// can be read.
    template <class T>
    std::shared_ptr<const T> GetLatest(const std::string& variant = {}) {
        return std::static_pointer_cast<const T>(GetLatestConfig(ConfigClass::Of<T>(), variant));
    }
    /// The copy that ships with the program.
    template <class T>
    std::shared_ptr<const T> GetEmbedded(const std::string& variant = {}) {
        return std::static_pointer_cast<const T>(GetEmbeddedConfig(ConfigClass::Of<T>(), variant));
    }
    /// Like GetLatest; outdated is a config whose pack no update has brought yet.
    template <class T>
    std::shared_ptr<const T> GetOutdatable(bool& isOutdated, const std::string& variant = {}) {
        return std::static_pointer_cast<const T>(
            GetOutdatableConfig(ConfigClass::Of<T>(), isOutdated, variant));
    }
    /// Has the config read anew when it is next asked for.
    template <class T>
    void Unload(const std::string& variant = {}) {
        UnloadConfig(ConfigClass::Of<T>(), variant);
    }

    template <class T>
    bool HasConfigInSave(const std::string& variant = {}) const {
        return HasSavedFile(GetUniqueConfigFilename<T>(variant));
    }
    /// "SoundConfig_b.xml"
    template <class T>
    std::string GetUniqueConfigFilename(const std::string& variant = {}) const {
        return ConfigsUtils::GetUniqueConfigFileName(ConfigClass::Of<T>().Name, variant);
    }

    // Reading in steps, for those who spread it over several frames: the actions do the work when they run.
    template <class T>
    std::function<void()> LoadFromSaveToCache(const std::string& variant = {}) {
        return [this, variant] { ReadSavedConfig(ConfigClass::Of<T>(), variant); };
    }
    /// Empty when the config has been read already, or there is none.
    template <class T>
    Engine::XmlDocument LoadEmbeddedAsset(const std::string& variant = {}) const {
        return ReadEmbeddedAsset(ConfigClass::Of<T>(), variant);
    }
    template <class T>
    std::function<void()> LoadEmbeddedFromDocument(const Engine::XmlDocument& asset,
                                                   const std::string& variant = {}) {
        return [this, asset, variant] { ReadEmbeddedConfig(ConfigClass::Of<T>(), asset, variant); };
    }

    /// Replaces all configs by the newest ones, whole or not at all. The promise resolves when the update has
    /// ended, be it without success; at once when there is nothing to wait for, such as when the last update
    /// is too recent.
    virtual Engine::Promise<> DownloadNewestConfigs() = 0;
    virtual bool CanStartDownloadNewConfigs() const = 0;
    /// Allows the next update at once.
    virtual void ResetLastLoadTime() = 0;

    /// Unload all configs of either kind.
    virtual void ClearEmbeddedConfigs() = 0;
    virtual void ClearSavedConfigs() = 0;

    virtual void SetConfigPreprocessor(ConfigPreprocessor preprocessor) = 0;

protected:
    // The same for any class. Loaders override these.
    using ConfigPtr = std::shared_ptr<const IConfig>;
    virtual ConfigPtr GetLatestConfig(const ConfigClass& type, const std::string& variant) = 0;
    virtual ConfigPtr GetEmbeddedConfig(const ConfigClass& type, const std::string& variant) = 0;
    virtual ConfigPtr GetOutdatableConfig(const ConfigClass& type, bool& isOutdated,
                                          const std::string& variant) = 0;
    virtual void UnloadConfig(const ConfigClass& type, const std::string& variant) = 0;
    virtual bool HasSavedFile(const std::string& filename) const = 0;
    virtual ConfigPtr ReadSavedConfig(const ConfigClass& type, const std::string& variant) = 0;
    virtual Engine::XmlDocument ReadEmbeddedAsset(const ConfigClass& type,
                                                  const std::string& variant) const = 0;
    virtual ConfigPtr ReadEmbeddedConfig(const ConfigClass& type, const Engine::XmlDocument& asset,
                                         const std::string& variant) = 0;
};

}  // namespace QL
