/*
 * Carries one downloaded pack from zip data to loaded config objects, a small step per call. The
 * status controls it all: Process picks the step that fits, Run moves the status on or to a failed
 * one, and a status without a step makes Process return false. Unpacking fills a list of configs;
 * parsing, validating and loading each go through that list and build on what the step before left
 * in it, so their order is fixed. Some steps belong on the main thread, which the caller learns
 * from IsMainThreadRequired.
 */
#include "ql/configs/loader/ConfigsPackProcessTask.h"

#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "ql/configs/loader/ConfigsExceptions.h"
#include "ql/configs/loader/ConfigsUtils.h"
#include "ql/configs/loader/StrictReading.h"
#include "ql/configs/serializer/ConfigSchema.h"
#include "ql/docs/XmlUtils.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace QL {

using Runtime::ExceptionPtr;
using Status = ConfigsPackProcessStatus;

DESCRIBE_ENUM(ConfigsPackProcessStatus, "QL.Configs.ConfigsPackProcessStatus", Downloading, DownloadFailed,
              ArchiveReady, UnpackFailed, Parsing, ParsingFailed, PrepareForProcessing, Processing,
              ProcessingFailed, Loading, LoadingFailed, PrepareForFinish, Finished)

/// Far above any pack of ours, far below what would trouble a phone.
static constexpr Engine::ArchiveLimits Limits{.UnpackedSize = 8 << 20, .Count = 2'000};

ConfigsPackProcessTask::ConfigsPackProcessTask(std::shared_ptr<const ConfigsSettings> settings,
                                               std::string pack)
    : Pack(std::move(pack)), _settings(std::move(settings)) {}

void ConfigsPackProcessTask::ArchiveReady(std::string data, std::string url) {
    _data = std::move(data);
    _url = std::move(url);
    // Set last, as Process acts on the status, and unpacking then needs the data and the address.
    _status = Status::ArchiveReady;
}

bool ConfigsPackProcessTask::Process() {
    using Task = ConfigsPackProcessTask;
    switch (_status) {
        case Status::ArchiveReady:
            return Run(&Task::UnpackArchive, Status::Parsing, Status::UnpackFailed);
        case Status::Parsing:
            return Run(&Task::ParseConfigs, Status::PrepareForProcessing, Status::ParsingFailed);
        case Status::PrepareForProcessing:
            return Run(&Task::PreloadSchemas, Status::Processing, Status::ProcessingFailed);
        case Status::Processing:
            return Run(&Task::ValidateConfigs, Status::Loading, Status::ProcessingFailed);
        case Status::Loading:
            return Run(&Task::LoadConfigs, Status::PrepareForFinish, Status::LoadingFailed);
        case Status::PrepareForFinish:
            return Run(&Task::TakeRootPath, Status::Finished, Status::LoadingFailed);
        default:
            return false;
    }
}

bool ConfigsPackProcessTask::Run(Step step, ConfigsPackProcessStatus next, ConfigsPackProcessStatus failed) {
    try {
        // False means that the step has more to do: the status stays, and the next Process call
        // runs the same step again.
        if ((this->*step)()) _status = next;
        return true;
    } catch (const ConfigValidateException&) {
        // This exception names the file already, so it is logged without the pack around it.
        Log::TraceException(ExceptionPtr::Current(), true);
    } catch (...) {
        // A failed unpacking is reported by the address of the archive, later failures by pack.
        const std::string& source = failed == Status::UnpackFailed ? _url : Pack;
        Log::TraceException(ExceptionPtr::Make<ConfigPackProcessException>(source, ExceptionPtr::Current()),
                            true);
    }
    // One bad config discards the pack's others too. The result is still true, since the status
    // has changed.
    _configs.clear();
    _status = failed;
    return true;
}

bool ConfigsPackProcessTask::IsFailed() const {
    switch (_status) {
        case Status::DownloadFailed:
        case Status::UnpackFailed:
        case Status::ParsingFailed:
        case Status::ProcessingFailed:
        case Status::LoadingFailed:
            return true;
        default:
            return false;
    }
}

bool ConfigsPackProcessTask::IsMainThreadRequired() const {
    // Read once, so that both comparisons see the same status.
    const ConfigsPackProcessStatus status = _status;
    return status == Status::PrepareForProcessing || status == Status::PrepareForFinish;
}

bool ConfigsPackProcessTask::UnpackArchive() {
    // The exchange leaves the member empty, so the task does not hold on to the zip data after
    // this step.
    const auto archive = Engine::Archive::FromMemory(std::exchange(_data, {}), Limits);
    for (const Engine::Archive::Entry& entry : archive.Entries()) {
        // Folders are cut off: "a/b.xml" gives "b.xml". Without a slash rfind returns npos, and
        // npos + 1 wraps to 0, which keeps the whole name. A folder entry "a/" gives an empty
        // name, which FindWantedConfig turns down.
        std::string fileName = entry.Name.substr(entry.Name.rfind('/') + 1);
        const ConfigSetup* setup = FindWantedConfig(fileName);
        if (!setup) continue;
        std::string content = Engine::Files::DecodeText(archive.Read(entry));
        _configs.push_back({std::move(fileName), setup, std::move(content), {}, {}});
    }
    return true;
}

const ConfigSetup* ConfigsPackProcessTask::FindWantedConfig(const std::string& fileName) const {
    if (fileName.empty() || fileName.starts_with('.')) return nullptr;
    const ConfigSetup* setup = ConfigsUtils::TryCreateSetupByFileName(*_settings, fileName);
    // A known config that lies in the wrong pack is skipped without an error.
    return setup && setup->Pack == Pack ? setup : nullptr;
}

/// One config a step keeps the steps short, so that the program can end at any time.
template <class Action>
bool ConfigsPackProcessTask::ForNextConfig(const Action& action) {
    // Three configs take four calls: three return false after one config each, and the fourth
    // resets the index for the next step and returns true. An empty list is finished at once.
    if (_nextConfig < _configs.size()) {
        action(_configs[_nextConfig++]);
        return false;
    }
    _nextConfig = 0;
    return true;
}

bool ConfigsPackProcessTask::ParseConfigs() {
    return ForNextConfig([](ConfigProcessData& config) {
        const XmlLoadResult result =
            XmlUtils::LoadXmlDocumentFromText(config.Content, config.FileName, false, 0);
        if (!result.Success()) throw ConfigParseException(config.FileName, result.Exception);
        config.Document = result.Document;
    });
}

bool ConfigsPackProcessTask::PreloadSchemas() {
    if (!_settings->EnableRuntimeValidate) return true;
    // Done ahead for ValidateConfigs, because this step runs on the main thread and that one does
    // not ask for it.
    for (const ConfigProcessData& config : _configs) _validator.PreloadSchema(config.Setup->Name);
    return true;
}

static void RequireFit(const ConfigProcessData& config, const ReflectionCache& classes) {
    // The faults go into one exception together, so a single log entry shows the full list.
    const std::vector<std::string> faults =
        FindConfigFaults(classes, Runtime::TypeOfObject(*config.Config), config.Document.Root());
    if (faults.empty()) return;
    throw ConfigValidateException(config.FileName,
                                  ExceptionPtr::Make<Runtime::FormatException>(Runtime::Join("; ", faults)));
}

bool ConfigsPackProcessTask::ValidateConfigs() {
    return ForNextConfig([this](ConfigProcessData& config) {
        _validator.Validate(config.Document, config.Setup->Name, config.FileName);
        // Checked here so that LoadConfigs can count on a root. Run wraps this exception with the
        // pack's name, unlike a validation failure.
        if (!config.Document.Child("root")) throw ConfigParseException(config.FileName);
        config.Config = config.Setup->Create();
        // Needs the object created above, whose runtime type gives the class to compare the
        // document with.
        if (_settings->EnableRuntimeValidate && _settings->Classes) RequireFit(config, *_settings->Classes);
    });
}

bool ConfigsPackProcessTask::LoadConfigs() {
    return ForNextConfig([this](ConfigProcessData& config) {
        const Engine::XmlNode root = std::exchange(config.Document, {}).Child("root");
        // Without runtime validation the result of Load is dropped, so a config that refused part
        // of its document still counts as loaded.
        if (!_settings->EnableRuntimeValidate) return (void)config.Config->Load(root);
        try {
            LoadStrictly(*config.Config, root);
        } catch (...) {
            throw ConfigParseException(config.FileName, ExceptionPtr::Current());
        }
    });
}

bool ConfigsPackProcessTask::TakeRootPath() {
    // Asked for in a step of its own, since IsMainThreadRequired keeps this status on the main
    // thread while loading may run elsewhere.
    _rootPath = XmlUtils::GetDefaultDataDirectory();
    return true;
}

}  // namespace QL
