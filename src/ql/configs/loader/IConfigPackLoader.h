#pragma once

#include "engine/tasks/Promise.h"

namespace QL {

class ConfigsPackProcessTask;

/// Fetches the packs of an update from wherever they are offered.
class IConfigPackLoader {
public:
    virtual ~IConfigPackLoader() = default;
    /// Tells the task what came of its pack, and then resolves. Where the configs of the last update are
    /// still good, the loader may find that nothing has changed since.
    virtual Engine::Promise<> DownloadConfigPack(std::shared_ptr<ConfigsPackProcessTask> task,
                                                 bool isLastUpdateGood) = 0;
};

}  // namespace QL
