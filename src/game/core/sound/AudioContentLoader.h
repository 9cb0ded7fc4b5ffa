#pragma once

#include <memory>

#include "engine/tasks/Task.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class AudioClip;
}

namespace Rerorod {

struct SoundInfo;

/// Takes sounds out of their bundles, which are downloaded when need be. All who ask for a sound while it is
/// on its way get the same clip, in the order in which they asked. A failure reaches them all and is logged;
/// the next one who asks starts a new attempt. Loaders are held by shared pointers.
class AudioContentLoader : public std::enable_shared_from_this<AudioContentLoader> {
public:
    /// Seconds of game time that a download may take.
    static constexpr double WaitTimeout = 10;

    explicit AudioContentLoader(BundleDownloadManager::Downloader download);

    using Clip = std::shared_ptr<Engine::AudioClip>;
    Engine::Promise<Clip> AsyncLoad(std::shared_ptr<const SoundInfo> info);

private:
    Engine::Task<Clip> Load(std::shared_ptr<const SoundInfo> info);

    const BundleDownloadManager::Downloader _download;
    Runtime::OrderedMap<std::shared_ptr<const SoundInfo>, Engine::Promise<Clip>> _loadingInfos;
    /// One load at a time waits for a bundle. The others share it when it comes; otherwise the next tries
    /// anew.
    Runtime::OrderedMap<std::string, Engine::Promise<BundleDownloadManager::Bundle>> _inProgressBundles;
};

}  // namespace Rerorod
