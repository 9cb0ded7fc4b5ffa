#include "game/screens/entry/LoadingStarter.h"

#include "engine/ui/Camera.h"
#include "game/common_ui/desktop/DesktopAdapterGroup.h"
#include "game/common_ui/views/KitchenDownloadView.h"
#include "game/common_ui/views/LoadingProgressView.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoadingStarter, "Rerorod.Starter.Loading.LoadingStarter") {
    type.base<Engine::Component>();
    type.member("DownloadView", &LoadingStarter::DownloadView);
    type.member("LoadingProgressView", &LoadingStarter::LoadingProgressView);
    type.member("LoadingCamera", &LoadingStarter::LoadingCamera);
    type.member("DesktopAdapterGroup", &LoadingStarter::DesktopAdapterGroup);
}

DESCRIBE(KitchenLoadingStarter, "Rerorod.Starter.Loading.KitchenLoadingStarter") {
    type.base<LoadingStarter>();
}

void LoadingStarter::Init() {
    InitManagers();
    LoadingProgressView->Init();
    DownloadView->Deinit();
    if (DesktopAdapterGroup) DesktopAdapterGroup->ApplyOnCurrentPlatform();
    QL::EventManager::Subscribe<StartDownloadBundles>(this, {this, &LoadingStarter::OnStartDownloadBundles});
    QL::EventManager::Subscribe<SceneMainSceneLoaded>(this, {this, &LoadingStarter::OnMainSceneLoaded});
    QL::EventManager::Fire(LoadingOpen{this});
}

void LoadingStarter::OnStartDownloadBundles(const StartDownloadBundles& event) {
    if (event.DownloadSize == 0) return;
    DownloadView->Init(event.DownloadSize,
                       {OrvantaContext::Instance().LoadingService.get(), &LoadingService::CancelDownload});
}

void LoadingStarter::OnMainSceneLoaded(const SceneMainSceneLoaded&) {
    if (LoadingCamera) LoadingCamera->Destroy();
}

}  // namespace Rerorod
