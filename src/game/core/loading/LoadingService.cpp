#include "game/core/loading/LoadingService.h"

#include "game/basics/RerorodLogTag.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/levels/LevelController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/loading/SceneLoad.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/events/SceneEvents.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

void LoadingService::LoadScene(const std::string& sceneName, std::optional<Rerorod::CustomLoadingData> data) {
    const SceneController& scenes = *GameState::Instance().SceneController;
    const SceneName target = scenes.GetScene(sceneName);
    const Request request{target, scenes.GetLoading(target), scenes.GetCommon(target), data};
    if (LoadingInProcess())
        _loadingQueue.push_back(request);
    else
        StartSceneLoading(request);
}

void LoadingService::GoToStart() {
    GameState::Instance().PurchasesController->TryShowNewRegularSales(SaleShowTrigger::Meta);
    LoadScene(StartScene);
}

void LoadingService::CancelDownload() {
    if (_load) _load->CancelDownload();
}

bool LoadingService::IsConfigReloadNeeded(const SceneName& scene) {
    return (scene.IsValid() && scene.Type == SceneType::Start) || scene.Type == SceneType::EntryPoint;
}

void LoadingService::StartSceneLoading(const Request& request) {
    LoadFlowAsync(request).Result().Catch(
        [this](const Runtime::ExceptionPtr& exception) { HandleLoadingException(exception); });
}

Engine::Task<> LoadingService::LoadFlowAsync(Request request) {
    CustomLoadingData = request.Data;
    if (!request.Target.IsValid()) {
        QL::Log::TraceErrorFormat(RerorodLogTag::LoadingService, "LoadScene: target scene '{0}' is invalid!",
                                  request.Target.Value);
        TryLoadFromQueue();
        co_return;
    }
    if (_load) {
        QL::Log::TraceErrorFormat(
            RerorodLogTag::LoadingService,
            "LoadScene: already in progress! Current loading scene is {0}, new target is {1}", _load->Target,
            request.Target);
        co_return;
    }

    const auto load = std::make_shared<SceneLoad>(request.Target, request.Loading, request.Common);
    _load = load;
    co_await load->Run();
    ResetState();

    co_await load->Music;
    if (request.Target.Type == SceneType::Level)
        GameState::Instance().LevelController->ProcessAllActivePreLevelBoosters();
    TryLoadFromQueue();
}

void LoadingService::TryLoadFromQueue() {
    if (LoadingInProcess() || _loadingQueue.empty()) return;
    const Request next = _loadingQueue.front();
    _loadingQueue.pop_front();
    StartSceneLoading(next);
}

void LoadingService::HandleLoadingException(const Runtime::ExceptionPtr& exception) {
    ResetState();
    _loadingQueue.clear();
    QL::EventManager::Fire(LoadFailed{});
    if (exception.As<Runtime::OperationCanceledException>()) return GoToStart();

    const bool isOnline = InternetWatcher::IsInternetAvailable();
    const bool isBundleError =
        exception.As<QL::BundleRequestException>() || exception.As<QL::BundlesInfoXmlException>();
    // What is no fault of the program stays out of the crash reports.
    if (exception.As<Runtime::ArgumentNullException>() || (isBundleError && !isOnline))
        QL::Log::TraceError(RerorodLogTag::LoadingService, exception->Message());
    else
        QL::Log::TraceException(exception, true);

    OrvantaContext::Instance().BundlesLoader->MarkBundlesInfoExpired();  // whoever tries again means it
    if (exception.As<QL::CheckDiskSpaceException>())
        SystemDialogs::ShowErrorWindow(ErrorWindowType::DiskFull, exception->Message(),
                                       [this] { GoToStart(); });
    else if (isBundleError || !isOnline)
        SystemDialogs::ShowNoInternetConnectionErrorWindow([this] { GoToStart(); });
    else
        SystemDialogs::TryShowLoadingErrorWindow(exception->Message());
}

}  // namespace Rerorod
