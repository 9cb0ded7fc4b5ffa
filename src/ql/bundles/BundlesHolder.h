#pragma once

#include "ql/bundles/IBundlesLoader.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// The bundles that are in memory. It hands out one handle for each, and so can tell which ones nobody uses.
class BundlesHolder {
public:
    /// Clearing by itself, it unloads the unused ones every second.
    explicit BundlesHolder(bool autoClearBundleHolders);
    ~BundlesHolder() { UnloadBundles(); }

    /// Of two bundles with one name the first stays.
    BundleHandle Hold(const std::string& name, std::shared_ptr<Engine::Bundle> bundle);
    bool Contains(const std::string& name) const { return _holders.Contains(name); }
    /// Null when it is not loaded.
    BundleHandle Find(const std::string& name);
    /// They count as used for as long as the bundle's present handle lives.
    void SetDependencies(const std::string& name, std::vector<BundleHandle> dependencies);

    /// A bundle closes once those who still hold its handle let go.
    void UnloadBundle(const std::string& name);
    void UnloadBundles();
    void UnloadUnusedBundles();

private:
    struct BundleWrapper {
        std::shared_ptr<Engine::Bundle> Bundle;
        std::vector<BundleHandle> Dependencies;
    };
    struct BundleHolder {
        std::shared_ptr<Engine::Bundle> Bundle;
        std::weak_ptr<BundleWrapper> Wrapper;
    };

    Runtime::OrderedMap<std::string, BundleHolder> _holders;
    IntervalAsyncUpdater _autoClear;
};

}  // namespace QL
