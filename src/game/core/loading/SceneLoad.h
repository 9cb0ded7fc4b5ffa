#pragma once

#include <memory>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/loading/LoadingSceneState.h"
#include "game/core/loading/LoadingWatcher.h"
#include "ql/bundles/BatchBundlesLoader.h"

namespace Rerorod {

/// One way from a scene to the next. The loading screen takes the place of all that is open; behind it the
/// target's bundles are downloaded, newer configs take effect, and every part of the game gets ready. Then
/// the target opens, and the loading screen goes. Events tell of each stage, from SceneBeforeLoading to
/// SceneLoadCompletedPost.
class SceneLoad : public std::enable_shared_from_this<SceneLoad> {
public:
    /// Seconds that a load waits for the player's country.
    static constexpr double UserCodeMaxWaitTime = 0.2;
    /// Seconds for all pictures of sales and events together; what is left waits for the next load.
    static constexpr double PicturesTimeLimit = 5;

    /// The loading and the common scene need not be valid.
    SceneLoad(SceneName target, SceneName loading, SceneName common);

    /// Throws an OperationCanceledException when the player has given the download up, or when the newest
    /// configs no longer have the level.
    Engine::Task<> Run();
    /// Ends the download. The main screen then opens with what is at hand, and other scenes do not.
    void CancelDownload() { _cancellation.Cancel(); }

    const SceneName Target;
    /// Settles when the target's music has begun, which may be after the load.
    Engine::Promise<> Music = Engine::Promise<>::Resolved();

private:
    Engine::Task<> ShowLoadingScene();
    Engine::Task<> RestoreLoginAndUpload();
    Engine::Task<> DownloadAllRequiredBundlesAsync();
    Engine::Task<> FindSizes();
    Engine::Task<> PrepareConfigsAndSound();
    Engine::Task<> ProcessDownloadedPictures();
    Engine::Task<> PrepareControllers();
    Engine::Task<> TryShowForceUpdateWindow();
    Engine::Task<> OpenTarget();
    Engine::Task<> Complete();

    /// Opens the scene, with its bundle, beside those that are open.
    Engine::Task<> LoadSceneAsync(SceneName scene);
    void OnLoadingBundleProgressChange(const QL::Loading_BundleProgressChange& event);

    const SceneName _loading;
    const SceneName _common;
    QL::BatchBundlesLoader _batchLoader;
    LoadingSceneState _state;
    Engine::CancellationSource _cancellation;
    LoadingWatcher _watcher;
};

}  // namespace Rerorod
