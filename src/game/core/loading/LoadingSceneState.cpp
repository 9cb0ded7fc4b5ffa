/*
 * Stores the latest progress of bundles and scenes and announces the combined value after each
 * update, even an unchanged one.
 */
#include "game/core/loading/LoadingSceneState.h"

#include <algorithm>

#include "game/events/SceneEvents.h"
#include "ql/bundles/BatchBundlesLoader.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

float LoadingSceneState::GetTotalSceneProgress() const {
    float sum = 0;
    for (const auto& [key, progress] : _sceneProgresses) sum += progress;
    // The average of the scenes: 1 and 0.5 give 0.75, which adds 0.3 to the total. Both keys exist
    // from the start, so the count is not zero.
    return std::clamp(sum / static_cast<float>(_sceneProgresses.Count()), 0.0f, 1.0f);
}

void LoadingSceneState::OnStartDownloadBundles(uint64_t size) const {
    QL::EventManager::Fire(StartDownloadBundles{size});
}

void LoadingSceneState::OnUpdateBundlesProgress(float progress) {
    _bundlesProgress = progress;
    FireUpdateProgress();
}

void LoadingSceneState::OnUpdateSceneProgress(float progress, const std::string& key) {
    // Use the two known keys; another would add an entry and shrink each scene's share.
    _sceneProgresses.Set(key, progress);
    FireUpdateProgress();
}

void LoadingSceneState::FireUpdateProgress() const {
    QL::EventManager::Fire(
        LoadingProgressChanged{TotalProgress(), _bundlesProgress, _batchLoader.TotalSize()});
}

}  // namespace Rerorod
