#pragma once

#include <string>

#include "game/basics/ids/SceneName.h"
#include "runtime/OrderedMap.h"

namespace QL {
class BatchBundlesLoader;
}

namespace Rerorod {

/// How far a load is: its bundles count for six tenths, its two scenes for the rest. Every change is
/// announced with LoadingProgressChanged.
class LoadingSceneState {
public:
    static constexpr const char* CommonSceneKey = "commmon";
    static constexpr const char* TargetSceneKey = "target";

    LoadingSceneState(SceneName target, const QL::BatchBundlesLoader& batchLoader)
        : TargetScene(std::move(target)), _batchLoader(batchLoader) {}

    float TotalProgress() const { return GetTotalSceneProgress() * 0.4f + _bundlesProgress * 0.6f; }
    float GetTotalSceneProgress() const;

    void OnStartDownloadBundles(uint64_t size) const;
    void OnUpdateBundlesProgress(float progress);
    void OnUpdateSceneProgress(float progress, const std::string& key);

    const SceneName TargetScene;

private:
    void FireUpdateProgress() const;

    const QL::BatchBundlesLoader& _batchLoader;
    float _bundlesProgress = 0;
    Runtime::OrderedMap<std::string, float> _sceneProgresses = {{CommonSceneKey, 0}, {TargetSceneKey, 0}};
};

}  // namespace Rerorod
