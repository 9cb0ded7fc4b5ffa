#pragma once

#include "game/screens/scene/CommonStarter.h"

namespace Engine {
class Camera;
}

namespace Rerorod {

class DesktopAdapterGroup;
class KitchenDownloadView;
class LoadingProgressView;
struct SceneMainSceneLoaded;
struct StartDownloadBundles;

/// Brings up the screen between two scenes: a bar that follows the load, and a panel when something must be
/// downloaded. Its end leaves the windows alone, for they belong to the next scene by then.
class LoadingStarter : public CommonStarter<LoadingStarter> {
public:
    Engine::Ref<KitchenDownloadView> DownloadView;
    Engine::Ref<Rerorod::LoadingProgressView> LoadingProgressView;
    // Either may be left out.
    Engine::Ref<Engine::Camera> LoadingCamera;
    Engine::Ref<Rerorod::DesktopAdapterGroup> DesktopAdapterGroup;

protected:
    void Init() override;
    void DeInit() override { EndManagers(); }
    virtual void OnMainSceneLoaded(const SceneMainSceneLoaded&);

private:
    void OnStartDownloadBundles(const StartDownloadBundles& event);
};

/// Under this name the loading screen of a kitchen asks for the same.
class KitchenLoadingStarter : public LoadingStarter {};

}  // namespace Rerorod
