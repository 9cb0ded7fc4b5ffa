/*
 * Hands out configs from two sources, saved downloads first and embedded assets second, and runs
 * the update that renews the downloads. Reads go through caches keyed by unique file name, and the
 * list of saved entries decides whether a saved file is looked at. DownloadNewestConfigs creates
 * the update and starts a download for each pack; ProcessUpdate, called back by the engine
 * context, drives it to its end and takes over the new files and objects. LoadState reads at the
 * next start what ComposeList has laid out.
 */
#include "ql/configs/loader/ConfigsLoader.h"

#include "engine/tasks/Clock.h"
#include "ql/configs/loader/ConfigsExceptions.h"
#include "ql/configs/loader/ConfigsLoadingSummary.h"
#include "ql/configs/loader/ConfigsUpdate.h"
#include "ql/configs/loader/IConfigPackLoader.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"
#include "ql/docs/XmlExtensions.h"
#include "ql/docs/XmlUtils.h"
#include "ql/log/Log.h"
#include "ql/log/LogOnce.h"
#include "runtime/Text.h"

namespace QL {

using Engine::Promise;
using Engine::XmlDocument;
using Engine::XmlNode;
using Runtime::ExceptionPtr;

ConfigsLoader::ConfigsLoader(VersionInfo version, EngineContext& engineContext,
                             std::shared_ptr<const ConfigsSettings> settings,
                             std::shared_ptr<IConfigPackLoader> packLoader)
    : _version(version),
      _engineContext(&engineContext),
      _settings(std::move(settings)),
      _packLoader(std::move(packLoader)) {
    // With configs disabled the saved entries stay empty, so reads fall through to the embedded
    // configs.
    if (_settings->EnableConfigs) LoadState();
    engineContext.AddUpdateCallback({this, &ConfigsLoader::ProcessUpdate});
    engineContext.OnQuit.Subscribe(nullptr, {this, &ConfigsLoader::StopUpdate});
}

ConfigsLoader::~ConfigsLoader() {
    if (!_engineContext) return;
    // Both registrations point at this object and must be withdrawn before it is gone.
    _engineContext->RemoveUpdateCallback({this, &ConfigsLoader::ProcessUpdate});
    _engineContext->OnQuit.Unsubscribe({this, &ConfigsLoader::StopUpdate});
}

// Reading

ConfigsLoader::ConfigPtr ConfigsLoader::GetLatestConfig(const ConfigClass& type, const std::string& variant) {
    const ConfigPtr saved = GetFromSave(type, variant);
    // Not the derived class's: it has replaced the variant already.
    return saved ? saved : ConfigsLoader::GetEmbeddedConfig(type, variant);
}

ConfigsLoader::ConfigPtr ConfigsLoader::GetOutdatableConfig(const ConfigClass& type, bool& isOutdated,
                                                            const std::string& variant) {
    isOutdated = false;
    if (const ConfigPtr saved = GetFromSave(type, variant)) return saved;
    const ConfigSetup* setup = _settings->RegisteredConfigs.Find(type.Name);
    // Outdated means that the embedded config serves while its pack has not been taken yet. A pack
    // the server lacks counts as taken after a good update, so its embedded config is then
    // current.
    isOutdated = setup && !_downloadedPacks.Contains(setup->Pack);
    return ConfigsLoader::GetEmbeddedConfig(type, variant);
}

ConfigsLoader::ConfigPtr ConfigsLoader::GetEmbeddedConfig(const ConfigClass& type,
                                                          const std::string& variant) {
    const ConfigPtr* present =
        _embeddedConfigs.Find(ConfigsUtils::GetUniqueConfigFileName(type.Name, variant));
    return present ? *present : ReadEmbeddedConfig(type, ReadEmbeddedAsset(type, variant), variant);
}

XmlDocument ConfigsLoader::ReadEmbeddedAsset(const ConfigClass& type, const std::string& variant) const {
    const ConfigSetup* setup = _settings->RegisteredConfigs.Find(type.Name);
    // An unregistered type has no path to read, and a cached config needs no second reading. The
    // empty document makes ReadEmbeddedConfig return null.
    if (!setup || _embeddedConfigs.Contains(ConfigsUtils::GetUniqueConfigFileName(type.Name, variant)))
        return {};
    return XmlUtils::LoadXmlDocumentFromAssets(ConfigsUtils::GetEmbeddedConfigPath(*setup, variant));
}

ConfigsLoader::ConfigPtr ConfigsLoader::ReadEmbeddedConfig(const ConfigClass& type, const XmlDocument& asset,
                                                           const std::string& variant) {
    const ReadConfig read = Read(type, variant, asset);
    const std::string fileName = ConfigsUtils::GetUniqueConfigFileName(type.Name, variant);
    // A config that refused part of its document is returned but not cached, so the next request
    // reads it again. One already cached is left alone, and later callers go on getting the same
    // object.
    if (read.IsLoaded && !_embeddedConfigs.Contains(fileName)) _embeddedConfigs.Add(fileName, read.Config);
    return read.Config;
}

ConfigsLoader::ConfigPtr ConfigsLoader::GetFromSave(const ConfigClass& type, const std::string& variant) {
    const ConfigPtr* present =
        _configsFromSave.Find(ConfigsUtils::GetUniqueConfigFileName(type.Name, variant));
    return present ? *present : ReadSavedConfig(type, variant);
}

ConfigsLoader::ConfigPtr ConfigsLoader::ReadSavedConfig(const ConfigClass& type, const std::string& variant) {
    const std::string fileName = ConfigsUtils::GetUniqueConfigFileName(type.Name, variant);
    const uint32_t* crc32 = _savedEntries.Find(fileName);
    // A file on disk without an entry is ignored, as there is no checksum to hold it to.
    if (!crc32) return nullptr;
    const XmlLoadResult file =
        XmlUtils::LoadXmlDocumentFromSave(fileName, _settings->EnableEncryptConfigs, *crc32);
    const ReadConfig read = file.Success() ? Read(type, variant, file.Document) : ReadConfig();
    // Stricter than the embedded path: a partly refused config is dropped here like a damaged
    // file, and the null result lets GetLatestConfig fall back to the embedded one.
    if (read.IsLoaded) return _configsFromSave.Set(fileName, read.Config);
    _savedEntries.Remove(fileName);
    // With the pack still in this set, the next update could ask for changes only, get a 304 and
    // leave the deleted file missing.
    if (const ConfigSetup* setup = _settings->RegisteredConfigs.Find(type.Name))
        _downloadedPacks.Remove(setup->Pack);  // it has to come again
    XmlUtils::DeleteSavedXmlDocument(fileName);
    return nullptr;
}

ConfigsLoader::ReadConfig ConfigsLoader::Read(const ConfigClass& type, const std::string& variant,
                                              const XmlDocument& document) const {
    const XmlNode root = document ? document.Child("root") : XmlNode();
    if (!root) return {};
    try {
        // Runs before Load, so that the config sees whatever the preprocessor did to the nodes.
        if (_preprocessor) _preprocessor(root, type.Name, variant);
        const std::shared_ptr<IConfig> config = type.Create();
        const bool isLoaded = config->Load(root);
        // The object goes back even when Load reports false; each caller decides whether that will
        // do.
        return {config, isLoaded};
    } catch (...) {
        const std::string fileName = ConfigsUtils::GetUniqueConfigFileName(type.Name, variant);
        Log::TraceException(ExceptionPtr::Make<ConfigParseException>(fileName, ExceptionPtr::Current()),
                            true);
        return {};
    }
}

// Drops the cached objects but leaves the saved entry and its file, so the next request reads the
// config afresh.
void ConfigsLoader::UnloadConfig(const ConfigClass& type, const std::string& variant) {
    const std::string fileName = ConfigsUtils::GetUniqueConfigFileName(type.Name, variant);
    _configsFromSave.Remove(fileName);
    _embeddedConfigs.Remove(fileName);
}

// Updates

bool ConfigsLoader::IsDownloadAllowedByTime() const {
    // With a period of 60 seconds, a request at 100 allows the next from 160 on. Before the first
    // request, or after ResetLastLoadTime, there is no wait.
    return !_lastRequestTime ||
           Engine::Clock::Get().RealTime >= *_lastRequestTime + _settings->RequestPeriod.TotalSeconds();
}

void ConfigsLoader::ResetLastLoadTime() {
    _lastRequestTime.reset();
}

bool ConfigsLoader::CanStartDownloadNewConfigs() const {
    return _settings->EnableConfigs && !_update && IsDownloadAllowedByTime();
}

Promise<> ConfigsLoader::DownloadNewestConfigs() {
    // A caller who comes while packs are still downloading shares the running update's promise;
    // one who comes later is answered at once, without waiting for the rest of the processing.
    if (_update) return _update->HasUnfinishedDownloads() ? _update->Ended : Promise<>::Resolved();
    if (!IsDownloadAllowedByTime()) return Promise<>::Resolved();
    // Noted before the outcome is known, so a failed update also uses up the request period.
    _lastRequestTime = Engine::Clock::Get().RealTime;
    if (!_settings->EnableConfigs) {
        // No download will come, so the packs are marked as taken; otherwise GetOutdatableConfig
        // would go on reporting embedded configs as outdated.
        for (const std::string& pack : _settings->Packs) _downloadedPacks.Add(pack);
        return Promise<>::Resolved();
    }

    // Describes the state after success while the loader still holds the state before it. The
    // entries and packs are copies for the lambda to edit, so a failed update leaves the loader's
    // own lists as they were.
    const auto composeList = [version = _version, entries = _savedEntries,
                              packs = _downloadedPacks](const ConfigsUpdate& update) mutable {
        for (const auto& [fileName, config] : update.NewConfigs()) entries.Set(fileName, config.Crc32);
        for (const auto& task : update.Tasks()) packs.Add(task->Pack);
        return ComposeList(version, entries, packs);
    };
    _update = std::make_unique<ConfigsUpdate>(_settings, composeList);
    const Promise<> ended = _update->Ended;
    for (const auto& task : _update->Tasks()) {
        // Both must hold before a 304 is of any use. After a start the flag is false even if
        // LoadState found packs, so the first update asks for each pack in full.
        const bool isNewest = _isLastUpdateGood && _downloadedPacks.Contains(task->Pack);
        // A rejected promise must still end its task, or the update would go on waiting for a
        // download that is over.
        _packLoader->DownloadConfigPack(task, isNewest).Catch([task](const ExceptionPtr& exception) {
            Log::TraceException(ExceptionPtr::Make<ConfigPackDownloadException>(task->Pack, exception), true);
            task->DownloadFailed();
        });
    }
    return ended;
}

static ConfigsLoadingSummary Summarize(const ConfigsUpdate& update, bool success) {
    ConfigsLoadingSummary summary{success, {}};
    for (const auto& task : update.Tasks())
        summary.Statuses.Set(task->Pack, {task->Status(), task->IsEmbedded()});
    return summary;
}

/// Some may be missing on purpose, so it is said once. When all are, somebody has mistaken the address or the
/// folder.
static void ReportMissingPacks(const ConfigsUpdate& update) {
    std::vector<std::string> missing;
    for (const auto& task : update.Tasks()) {
        if (task->IsEmbedded() && !task->Url().empty()) missing.push_back(task->Url());
    }
    if (missing.empty()) return;
    // With 3 packs, 3 missing addresses give "this game", while 2 give "some packs".
    const bool isEmpty = missing.size() == update.Tasks().size();
    LogErrorOnce(LogTag::Configs, "ConfigsLoader: the server has no configs for {0}. Not found: {1}",
                 isEmpty ? "this game" : "some packs, which stay as they are", Runtime::Join(", ", missing));
}

void ConfigsLoader::ProcessUpdate() {
    if (!_update || !_update->Process()) return;
    const std::unique_ptr<ConfigsUpdate> update = std::move(_update);  // the next one may start in here
    ReportMissingPacks(*update);
    // The new configs are taken only after success. The flag is set before the waiters are told,
    // as one of them may start the next update, which reads it.
    _isLastUpdateGood = update->IsSuccess() && TakeNewConfigs(*update);
    if (_settings->EnableDetailedSummary)
        ConfigsLoadingSummary::Latest = Summarize(*update, _isLastUpdateGood);
    // Comes after the takeover, so that whoever waits for the promise or the event reads the new
    // configs.
    update->Ended.Resolve();
    EventManager::Fire(Configs_Updated());
}

void ConfigsLoader::StopUpdate() {
    if (_update) _update->Stop();
}

bool ConfigsLoader::TakeNewConfigs(const ConfigsUpdate& update) {
    try {
        // Files first: if this throws, the entries and caches have not been touched and the
        // previous configs stay in use.
        update.PutFilesInPlace();
    } catch (...) {
        Log::TraceException(ExceptionPtr::Make<ConfigPackProcessException>(_settings->ConfigsFilename,
                                                                           ExceptionPtr::Current()),
                            true);
        return false;
    }
    // Includes packs that brought no new files, such as one that the server lacks.
    for (const auto& task : update.Tasks()) _downloadedPacks.Add(task->Pack);
    for (const auto& [fileName, config] : update.NewConfigs()) {
        _savedEntries.Set(fileName, config.Crc32);
        // Replaces an older cached copy, so the next read gets the new object without going to the
        // disk.
        _configsFromSave.Set(fileName, config.Config);
    }
    return true;
}

// What the next run should know

void ConfigsLoader::LoadState() {
    const XmlLoadResult file =
        XmlUtils::LoadXmlDocumentFromSave(_settings->ConfigsFilename, _settings->EnableEncryptConfigs, 0);
    const XmlNode root = file.Success() ? file.Document.Child("root") : XmlNode();
    // A missing attribute counts as 0. For another client version both sets stay empty, and saved
    // files are then passed over, since ReadSavedConfig needs an entry.
    if (root && GetAttrValue(root, "client", 0) == _version.ClientUniqueVer()) {
        try {
            for (const XmlNode& config : root.Children("config"))
                _savedEntries.Set(GetNotEmptyStringAttr(config, "name"), GetAttrValue(config, "crc32", 0u));
            for (const XmlNode& pack : root.Children("pack"))
                _downloadedPacks.Add(GetNotEmptyStringAttr(pack, "name"));
            return;
        } catch (const Runtime::InvalidOperationException&) {
            // The loops may have added entries before the bad one, so both sets are emptied rather
            // than left half full.
            _savedEntries.Clear();  // damaged: as good as none
            _downloadedPacks.Clear();
        }
    }
    // Reached by an unreadable list, another version and a damaged entry alike; a good list has
    // returned above.
    XmlUtils::DeleteSavedXmlDocument(_settings->ConfigsFilename);
}

// Must stay in step with LoadState, which reads the same element and attribute names. It works
// from its arguments alone, so it can describe a state that the loader has not taken over yet.
XmlDocument ConfigsLoader::ComposeList(const VersionInfo& version,
                                       const Runtime::OrderedMap<std::string, uint32_t>& savedEntries,
                                       const Runtime::OrderedSet<std::string>& downloadedPacks) {
    XmlDocument document = XmlDocument::Create();
    XmlNode root = document.Append("root");
    AddAttrValue(root, "client", version.ClientUniqueVer());
    for (const auto& [fileName, crc32] : savedEntries) {
        const XmlNode config = root.Append("config");
        AddAttrValue(config, "name", fileName);
        AddAttrValue(config, "crc32", crc32);
    }
    for (const std::string& pack : downloadedPacks) AddAttrValue(root.Append("pack"), "name", pack);
    return document;
}

}  // namespace QL
