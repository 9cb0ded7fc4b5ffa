#pragma once

#include <cstdint>
#include <string>

#include "game/basics/enums/SceneEnums.h"
#include "game/basics/ids/SceneName.h"

namespace Engine {
enum class NetworkReachability : int32_t;
}

/// Scenes that load, and what happens to the application as a whole.
namespace Rerorod {

class LoadingStarter;

struct SceneBeforeLoading {
    SceneName NextScene;
};
/// The target scene is open and active.
struct SceneMainSceneLoaded {};
/// The scene that a moment of its loading is about.
struct SceneMoment {
    Rerorod::SceneName SceneName;
    Rerorod::SceneType SceneType{};
};
struct SceneInitialized : SceneMoment {};
struct SceneInitializedPost : SceneMoment {};
struct SceneLoadCompleted : SceneMoment {};
struct SceneLoadCompletedPost : SceneMoment {};
struct LoadFailed {};
struct LoadingOpen {
    LoadingStarter* Starter = nullptr;
};
struct LoadingProgressChanged {
    float NormalizedProgress = 0;
    float BundleDownloadProgress = 0;
    uint64_t DownloadSize = 0;
};
struct StartDownloadBundles {
    uint64_t DownloadSize = 0;
};
struct AppFocusChanged {
    bool Focus = false;
};
struct OnPauseChanged {
    bool IsPaused = false;
};
struct InternetConnectionStatusChanged {
    bool InternetAvailable = false;
};
struct NetworkReachabilityChanged {
    Engine::NetworkReachability CurrentNetworkReachability{};

    bool IsAvailable() const { return CurrentNetworkReachability != Engine::NetworkReachability{}; }
};
struct ConfigReloaded {
    std::string ConfigName;
};
struct ConfigVersionUpdated {
    std::string NewVersion;
};

enum class VersionChangeReason : int32_t {
    Unknown = -1,
    NewVersion,
    NewRelease,
    NewHotfix,
    NewBuild,
    FirstSession,
    Downgrade
};
struct GameVersionChanged {
    /// Compares the versions to find the reason; an empty last one stands for the first session.
    GameVersionChanged(std::string lastVersion, std::string currentVersion);

    std::string LastVersion;
    std::string CurrentVersion;
    VersionChangeReason ChangeReason;
};

struct CameraHasChanged {};
struct BeforeSnapshot {};

}  // namespace Rerorod
