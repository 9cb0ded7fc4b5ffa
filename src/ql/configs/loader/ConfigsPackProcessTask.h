#pragma once

#include <atomic>
#include <vector>

#include "engine/xml/XmlDocument.h"
#include "ql/configs/loader/ConfigsSettings.h"
#include "ql/configs/loader/XmlValidator.h"

namespace QL {

enum class ConfigsPackProcessStatus : int32_t {
    Downloading,
    DownloadFailed,
    ArchiveReady,
    UnpackFailed,
    Parsing,
    ParsingFailed,
    PrepareForProcessing,
    Processing,
    ProcessingFailed,
    Loading,
    LoadingFailed,
    PrepareForFinish,
    Finished,
};

/// One config of a pack, from its text to its object.
struct ConfigProcessData {
    std::string FileName;
    const ConfigSetup* Setup;
    std::string Content;
    Engine::XmlDocument Document;  // until the object is read
    std::shared_ptr<IConfig> Config;
};

/// One pack on its way through an update: downloaded, unpacked, parsed, checked against its schemas, read
/// into config objects. It advances in small steps, some of which need the main thread. The status tells
/// whose turn it is, and only that thread may touch the task. The first failure ends it and is logged.
class ConfigsPackProcessTask {
public:
    ConfigsPackProcessTask(std::shared_ptr<const ConfigsSettings> settings, std::string pack);

    // What came of the download
    void ArchiveReady(std::string data, std::string url);
    /// There is nothing to process, and the present configs stay: from the cache when the pack is unchanged.
    void PrepareForFinish(bool fromCache, std::string url = {}) {
        _fromCache = fromCache;
        _url = std::move(url);
        _status = ConfigsPackProcessStatus::PrepareForFinish;
    }
    void DownloadFailed() { _status = ConfigsPackProcessStatus::DownloadFailed; }

    /// The next step; false when there is none.
    bool Process();

    ConfigsPackProcessStatus Status() const { return _status; }
    bool IsFailed() const;
    bool IsFinished() const { return _status == ConfigsPackProcessStatus::Finished; }
    bool IsMainThreadRequired() const;

    // When it is finished; a pack that failed has no configs.
    bool FromCache() const { return _fromCache; }
    /// The server has no configs for the pack.
    bool IsEmbedded() const { return IsFinished() && _configs.empty() && !_fromCache; }
    const std::vector<ConfigProcessData>& Configs() const { return _configs; }
    /// Where it was asked for; empty when it was not.
    const std::string& Url() const { return _url; }
    /// The player's data folder.
    const std::string& RootPath() const { return _rootPath; }

    const std::string Pack;

private:
    /// True when the step's whole work is done, false when it has to come again for the next config.
    using Step = bool (ConfigsPackProcessTask::*)();

    bool Run(Step step, ConfigsPackProcessStatus next, ConfigsPackProcessStatus failed);
    bool UnpackArchive();
    bool ParseConfigs();
    bool PreloadSchemas();
    bool ValidateConfigs();
    bool LoadConfigs();
    bool TakeRootPath();

    const ConfigSetup* FindWantedConfig(const std::string& fileName) const;
    template <class Action>
    bool ForNextConfig(const Action& action);

    const std::shared_ptr<const ConfigsSettings> _settings;
    std::atomic<ConfigsPackProcessStatus> _status = ConfigsPackProcessStatus::Downloading;
    bool _fromCache = false;
    std::string _url;
    std::string _data;
    std::vector<ConfigProcessData> _configs;
    size_t _nextConfig = 0;
    XmlValidator _validator;
    std::string _rootPath;
};

}  // namespace QL
