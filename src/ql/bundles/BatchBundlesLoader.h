#pragma once

#include "ql/bundles/DiskSpaceResolver.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/bundles/LoadingEvents.h"
#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

namespace QL {

/// Downloads a set of bundles side by side, as one piece of work with one size and one progress. One batch
/// runs at a time.
class BatchBundlesLoader {
public:
    BatchBundlesLoader(IBundlesLoader& bundlesLoader, DiskSpaceResolver spaceResolver);

    /// Fails at once while another runs or when the disk is too full, else with the first bundle that fails.
    Engine::Promise<> Download(const Runtime::OrderedSet<std::string>& names, DownloadingOpts opts = {});
    /// Gives the batch's progress, in which every bundle counts the same; 1 without a batch.
    float UpdateProgress(const Loading_BundleProgressChange& event);

    bool IsDownloading() const { return !IsEmpty(); }
    bool IsEmpty() const { return _state->Progress.IsEmpty(); }
    /// What was still to be downloaded when the batch began.
    uint64_t TotalSize() const { return _state->TotalSize; }

private:
    struct State {
        Runtime::OrderedMap<std::string, float> Progress;
        uint64_t TotalSize = 0;
    };

    IBundlesLoader& _bundlesLoader;
    const DiskSpaceResolver _spaceResolver;
    const std::shared_ptr<State> _state = std::make_shared<State>();  // downloads may outlast this loader
};

}  // namespace QL
