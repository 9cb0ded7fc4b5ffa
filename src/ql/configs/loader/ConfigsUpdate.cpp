#include "ql/configs/loader/ConfigsUpdate.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "ql/configs/loader/ConfigsExceptions.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/docs/XmlUtils.h"
#include "ql/log/Log.h"

namespace QL {

using Runtime::ExceptionPtr;

/// What a new file is called until all are complete.
static const std::string NewExtension = ".new";

ConfigsUpdate::ConfigsUpdate(std::shared_ptr<const ConfigsSettings> settings, ListComposer composeList)
    : _settings(std::move(settings)), _composeList(std::move(composeList)) {
    for (const std::string& pack : _settings->Packs)
        _tasks.push_back(std::make_shared<ConfigsPackProcessTask>(_settings, pack));
}

bool ConfigsUpdate::HasUnfinishedDownloads() const {
    return std::ranges::any_of(
        _tasks, [](const auto& task) { return task->Status() == ConfigsPackProcessStatus::Downloading; });
}

bool ConfigsUpdate::Process() {
    if (_isOver) return true;
    if (!_worker.joinable()) {
        if (!HasUnfinishedDownloads() && !_isStopped) _worker = std::thread(&ConfigsUpdate::Work, this);
    } else if (_mainThreadTimer.UnscaledDeltaTick() && ProcessNextStep(true)) {
        ++_mainThreadSteps;
        _mainThreadSteps.notify_one();
    }
    return false;
}

void ConfigsUpdate::Stop() {
    _isStopped = true;
    ++_mainThreadSteps;
    _mainThreadSteps.notify_one();
    if (_worker.joinable()) _worker.join();
}

void ConfigsUpdate::Work() {
    try {
        _isSuccess = ProcessPacks() && WriteFiles();
    } catch (...) {
        Log::TraceException(ExceptionPtr::Current(), true);
    }
    _isOver = true;
}

bool ConfigsUpdate::ProcessPacks() {
    while (true) {
        const int steps = _mainThreadSteps;
        if (_isStopped) return false;  // asked last, or the wait below could miss it
        for (const auto& task : _tasks) {
            if (!task->IsFailed()) continue;
            Log::TraceErrorFormat(LogTag::Configs, "ConfigsLoader: processing new configs failed: {0} = {1}",
                                  task->Pack, task->Status());
            return false;
        }
        if (std::ranges::all_of(_tasks, [](const auto& task) { return task->IsFinished(); })) return true;
        if (!ProcessNextStep(false)) _mainThreadSteps.wait(steps);
    }
}

/// The earliest pack that has something to do on this thread comes first.
bool ConfigsUpdate::ProcessNextStep(bool onMainThread) {
    return std::ranges::any_of(_tasks, [&](const auto& task) {
        return task->IsMainThreadRequired() == onMainThread && task->Process();
    });
}

bool ConfigsUpdate::WriteFiles() {
    const std::string& list = _settings->ConfigsFilename;
    const bool encrypt = _settings->EnableEncryptConfigs;
    const auto isWritten = [&](const XmlSaveResult& result, const std::string& part) {
        if (result.Success()) return true;
        Log::TraceException(ExceptionPtr::Make<ConfigPackProcessException>(part, result.Exception), true);
        for (const auto& written : _newConfigs)
            XmlUtils::DeleteSavedXmlDocumentInDirectory(written.Key + NewExtension, _tasks[0]->RootPath());
        return false;
    };
    for (const auto& task : _tasks) {
        for (const ConfigProcessData& config : task->Configs()) {
            _newConfigs.Set(config.FileName, {HashUtils::Crc32String(config.Content), config.Config});
            const XmlSaveResult result = XmlUtils::SaveXmlContentToDirectory(
                config.Content, config.FileName + NewExtension, encrypt, false, task->RootPath());
            if (!isWritten(result, task->Pack)) return false;
        }
    }
    return isWritten(XmlUtils::SaveXmlDocumentToDirectory(_composeList(*this), list + NewExtension, encrypt,
                                                          false, _tasks.at(0)->RootPath()),
                     list);
}

void ConfigsUpdate::PutFilesInPlace() const {
    // Plain renaming, as the frame waits. The next save flushes the folder.
    namespace Files = Engine::Files;
    std::vector<std::pair<std::string, std::string>> moves;
    const auto move = [&](const std::string& from, const std::string& to) {
        Files::Move(from, to);
        moves.emplace_back(from, to);
    };
    const auto replace = [&](const std::string& fileName) {
        const std::string path = XmlUtils::GetDefaultDocumentPath(fileName);
        const std::string backup = path + std::string(Files::PreviousExtension);
        if (Files::Exists(path)) {
            Files::Delete(backup);
            move(path, backup);
        }
        move(path + NewExtension, path);
    };
    try {
        for (const auto& [fileName, config] : _newConfigs) replace(fileName);
        replace(_settings->ConfigsFilename);  // last: until then its checksums lead to the backups
    } catch (const Engine::FileException&) {
        // Left as a backup, the last good copy would be deleted by the next update.
        for (; !moves.empty(); moves.pop_back()) Files::Move(moves.back().second, moves.back().first);
        throw;
    }
}

}  // namespace QL
