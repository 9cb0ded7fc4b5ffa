/*
 * Loads audio clips from bundles and merges requests at two levels. AsyncLoad gives requests for
 * the same sound one promise, and Load lets different sounds from the same bundle share one
 * download. Both maps hold work under way and no results, so a later request goes through Load
 * again.
 */
#include "game/core/sound/AudioContentLoader.h"

#include "engine/audio/AudioClip.h"
#include "engine/bundles/Bundle.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "game/config/sound/SoundConfig.h"
#include "ql/core/Exceptions.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Runtime::Format;
using Clip = AudioContentLoader::Clip;

AudioContentLoader::AudioContentLoader(BundleDownloadManager::Downloader download)
    : _download(std::move(download)) {}

Engine::Promise<Clip> AudioContentLoader::AsyncLoad(std::shared_ptr<const SoundInfo> info) {
    if (const Engine::Promise<Clip>* underWay = _loadingInfos.Find(info)) return *underWay;

    // Entered before Load starts, so that a load which ends at once still finds its entry to
    // remove.
    const Engine::Promise<Clip> result = _loadingInfos.Add(info, Engine::Promise<Clip>());
    Load(info).Result().Always([=, self = weak_from_this()](const Engine::Promise<Clip>& load) {
        // The entry goes before the promise settles, so a listener who asks again after a failure
        // gets a new attempt and not the failed promise.
        if (const auto loader = self.lock()) loader->_loadingInfos.Remove(info);
        if (load.IsResolved())
            result.Resolve(load.Value());
        else
            result.Reject(QL::Log::TraceException(load.Error(), true));
    });
    return result;
}

Engine::Task<Clip> AudioContentLoader::Load(std::shared_ptr<const SoundInfo> info) {
    // These refer into info, which the coroutine holds by value across its waits.
    const std::string &clip = info->AssetName, &bundle = info->BundleName;
    Engine::Promise<BundleDownloadManager::Bundle> download;
    while (!download.IsResolved() && _inProgressBundles.Contains(bundle)) {
        // Read anew each frame, as another load may have put its own attempt in the place of one
        // that failed.
        download = _inProgressBundles.At(bundle);
        co_await Engine::NextFrame();
    }
    if (!download.IsResolved()) {
        download = _inProgressBundles.Add(bundle, _download(bundle));
        const double end = Engine::Clock::Get().GameTime + WaitTimeout;
        co_await Engine::Until([&] { return download.IsSettled() || Engine::Clock::Get().GameTime > end; });
        // Removed after a timeout as well, or the loads waiting above could wait without end.
        _inProgressBundles.Remove(bundle);
    }

    if (!download.IsSettled())
        throw QL::WrapperException(
            Format("Clip loading timed out (clip: '{0}' bundle: '{1}')", clip, bundle));
    if (download.IsRejected())
        throw QL::WrapperException(
            Format("Can't load clip: '{0}' from '{1}' ({2})", clip, bundle, download.Error()->Message()),
            download.Error());
    // A resolved download may still hold no bundle; that counts as a missing clip.
    const std::optional<std::string> file =
        download.Value() ? download.Value()->Files().Bytes(clip) : std::nullopt;
    if (!file)
        throw QL::WrapperException(Format("AudioContentLoader: Clip {0} ({1}) not found", clip, bundle));
    co_return std::make_shared<Engine::AudioClip>(clip, *file);
}

}  // namespace Rerorod
