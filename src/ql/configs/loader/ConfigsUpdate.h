#pragma once

#include <functional>
#include <thread>

#include "engine/tasks/Promise.h"
#include "ql/configs/loader/ConfigsPackProcessTask.h"
#include "ql/core/CustomTimer.h"

namespace QL {

/// One update of all configs. As soon as no pack is still being downloaded, a thread of its own takes the
/// packs through their steps and writes the new files beside the present ones; now and then a frame does a
/// step that needs the main thread. One failed pack ends the update, and nothing has changed then.
class ConfigsUpdate {
public:
    struct NewConfig {
        uint32_t Crc32;
        std::shared_ptr<const IConfig> Config;
    };

    /// Composes, on the thread, the list of saved configs for the next run.
    using ListComposer = std::function<Engine::XmlDocument(const ConfigsUpdate& update)>;

    ConfigsUpdate(std::shared_ptr<const ConfigsSettings> settings, ListComposer composeList);
    ~ConfigsUpdate() { Stop(); }

    const std::vector<std::shared_ptr<ConfigsPackProcessTask>>& Tasks() const { return _tasks; }
    bool HasUnfinishedDownloads() const;

    /// For every frame; true when the update is over.
    bool Process();
    /// Ends the work after the step that is being done.
    void Stop();

    // When it is over
    bool IsSuccess() const { return _isSuccess; }
    /// By file name.
    const Runtime::OrderedMap<std::string, NewConfig>& NewConfigs() const { return _newConfigs; }
    /// Gives the new files their names, all or none; those that they replace stay as backups. Throws a
    /// FileException.
    void PutFilesInPlace() const;

    /// Resolves when the update is over, whatever came of it.
    const Engine::Promise<> Ended;

private:
    void Work();
    bool ProcessPacks();
    bool ProcessNextStep(bool onMainThread);
    bool WriteFiles();

    const std::shared_ptr<const ConfigsSettings> _settings;
    const ListComposer _composeList;
    std::vector<std::shared_ptr<ConfigsPackProcessTask>> _tasks;
    Runtime::OrderedMap<std::string, NewConfig> _newConfigs;
    bool _isSuccess = false;

    CustomTimer _mainThreadTimer{0.33f};
    std::atomic<int> _mainThreadSteps = 0;  // the worker waits for it to change
    std::atomic<bool> _isStopped = false;
    std::atomic<bool> _isOver = false;
    std::thread _worker;
};

}  // namespace QL
