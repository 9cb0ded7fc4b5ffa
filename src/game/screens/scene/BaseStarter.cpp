#include "game/screens/scene/BaseStarter.h"

#include "engine/input/Input.h"
#include "game/basics/Configs.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/login/CloudSave.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/core/windows/UiManager.h"
#include "game/core/windows/WindowManager.h"
#include "libs/auth/BrainCloudAuthService.h"

namespace Rerorod {

static void UseCloudClock() {
    ServerClock::Get().UtcNow = &QL::BrainCloudAuthService::InterpolatedServerTime;
}

void BaseStarter::OnCreate() {
    if (Configs::IsQa() && InitDebugTools) InitDebugTools();
    TryInitializeBrainCloudAuthService();
    GameState::TryCreate();
    Engine::Input::Get().MultiTouch = true;
}

void BaseStarter::OnStart() {
    SetupDevice();
    WindowManager::Get().RefreshSceneRelatedWindows();
    Init();
}

void BaseStarter::TryInitializeBrainCloudAuthService() {
    using Cloud = QL::BrainCloudAuthService;
    if (!CloudController::IsLoginSupportingPlatform() || Cloud::IsInitialized()) return;
    Cloud::TryInitialize(CloudSave::ServiceDependencies());
    Cloud::OnServerTimeUpdated().Subscribe(nullptr, &UseCloudClock);
}

void BaseStarter::SetupDevice() {
    Engine::Device& device = Engine::Device::Shared();
    if (device.Profile.IsMobile())
        device.TargetFrameRate = Configs::IsOldDevice() ? 30 : 60;
    else
        device.TargetFrameRate = device.Profile.Screen.RefreshRate;
}

void BaseStarter::InitManagers() {
    const auto ads = AddManager<AdvertisementManager>();
    AddManager<UiManager>();
    ads->Init();
}

void BaseStarter::Register(std::shared_ptr<BaseManager> manager) {
    GameState::Instance().ManagerResolver.AddManager(std::move(manager), this);
}

void BaseStarter::DeInit() {
    EndManagers();
    if (WindowManager* windows = WindowManager::Find()) windows->OnSceneUnloaded();
}

void BaseStarter::EndManagers() {
    CallbackHandler.Destroy();
    if (GameState* state = GameState::Find()) state->ManagerResolver.UnregSceneScopedManagers(this);
}

}  // namespace Rerorod
