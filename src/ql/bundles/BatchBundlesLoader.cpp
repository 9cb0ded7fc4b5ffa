#include "ql/bundles/BatchBundlesLoader.h"

#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/log/Log.h"

namespace QL {

BatchBundlesLoader::BatchBundlesLoader(IBundlesLoader& bundlesLoader, DiskSpaceResolver spaceResolver)
    : _bundlesLoader(bundlesLoader), _spaceResolver(std::move(spaceResolver)) {}

Engine::Promise<> BatchBundlesLoader::Download(const Runtime::OrderedSet<std::string>& names,
                                               DownloadingOpts opts) {
    using Runtime::ExceptionPtr;
    if (IsDownloading())
        return Engine::Promise<>::Rejected(ExceptionPtr::Make<DownloadAlreadyStartedException>());
    if (names.IsEmpty()) return Engine::Promise<>::Resolved();

    State batch;
    for (const std::string& name : names) {
        batch.Progress.Add(name, 0);
        batch.TotalSize += _bundlesLoader.GetBundleSize(name, true);
    }
    const CheckDiskSpaceResult space = _spaceResolver.GetResult(batch.TotalSize);
    if (!space.IsEnough())
        return Engine::Promise<>::Rejected(ExceptionPtr::Make<CheckDiskSpaceException>(space));

    *_state = std::move(batch);
    std::vector<Engine::Promise<>> downloads;
    for (const std::string& name : names)
        downloads.push_back(Engine::Outcome(_bundlesLoader.DownloadBundle(name, opts)));
    const Engine::Promise<> all = Engine::WhenAll(std::move(downloads));
    all.Always([state = _state](const Engine::Promise<>& outcome) {
        if (outcome.IsRejected()) Log::TraceException(outcome.Error(), true);
        *state = {};
    });
    return all;
}

float BatchBundlesLoader::UpdateProgress(const Loading_BundleProgressChange& event) {
    if (IsEmpty()) return 1;
    if (float* progress = _state->Progress.Find(event.BundleName)) *progress = event.Progress;
    float sum = 0;
    for (const auto& [name, progress] : _state->Progress) sum += progress;
    return sum / static_cast<float>(_state->Progress.Count());
}

}  // namespace QL
