#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>

#include "game/basics/ids/SceneName.h"
#include "game/core/loading/CustomLoadingData.h"
#include "runtime/Exception.h"

namespace Engine {
template <class T>
class Task;
}

namespace Rerorod {

class SceneLoad;

/// Moves the game from one scene to the next, behind the loading screen (see SceneLoad). One load runs at a
/// time; those that are asked for meanwhile wait for their turn. After a load that failed the player sees an
/// error window, which leads to the main screen, and those that waited are dropped.
///
///     OrvantaContext::Instance().LoadingService->GoToStart();
class LoadingService {
public:
    static constexpr const char* EntryPointScene = "EntryPoint";
    static constexpr const char* StartScene = "Start";

    /// A scene that no bundle lists is only logged. Throws for a scene that is no target, such as "Loading".
    void LoadScene(const std::string& sceneName, std::optional<Rerorod::CustomLoadingData> data = {});
    /// To the main screen.
    void GoToStart();
    /// The player will not wait for what the running load downloads. Unless that leads to the main screen
    /// already, it ends there.
    void CancelDownload();
    /// Begins anew, as after the program's start.
    void GoEntryPoint() { LoadScene(EntryPointScene); }

    /// True until the target scene has been told that it is complete.
    bool LoadingInProcess() const { return _load != nullptr; }
    /// Forgets the running load, but not those that wait.
    void ResetState() { _load = nullptr; }

    /// Whether the way to that scene is a time to ask for newer configs.
    static bool IsConfigReloadNeeded(const SceneName& scene);

    /// What came with the request for the load that started last.
    std::optional<Rerorod::CustomLoadingData> CustomLoadingData;

private:
    struct Request {
        SceneName Target;
        SceneName Loading;
        SceneName Common;
        std::optional<Rerorod::CustomLoadingData> Data;
    };

    void StartSceneLoading(const Request& request);
    Engine::Task<void> LoadFlowAsync(Request request);
    void TryLoadFromQueue();
    void HandleLoadingException(const Runtime::ExceptionPtr& exception);

    std::shared_ptr<SceneLoad> _load;
    std::deque<Request> _loadingQueue;
};

}  // namespace Rerorod
