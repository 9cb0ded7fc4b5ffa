#include "game/core/loading/SceneLoad.h"

#include "engine/bundles/Bundle.h"
#include "engine/scenes/Scenes.h"
#include "engine/tasks/Waits.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/CompensationsController.h"
#include "game/core/account/login/LoginFlow.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/environment/VersionController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/loading/BundleController.h"
#include "game/core/loading/LoadingBundlesComposer.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/loading/ObjectTemplatesController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/SoundManager.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "ql/core/MemoryManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

/// Each bundle looks for its own room: the program's own copies need none.
static const QL::DiskSpaceResolver NoLimit([] { return UINT64_MAX; }, 0);

static bool IsAnyBundleOnItsWay(const LoadingBundlesComposer::Bundles& names) {
    for (const std::string& name : names) {
        if (OrvantaContext::Instance().BundlesLoader->IsBundleCurrentDownloading(name)) return true;
    }
    return false;
}

/// Also when it is on the device: the CDN's list says in which version it opens.
static bool IsToComeFromCdn(const SceneName& scene) {
    const GameState& game = GameState::Instance();
    const std::string bundle = game.SceneController->GetBundleForScene(scene);
    return !bundle.empty() && !Engine::Bundle::Find(bundle) &&
           !game.BundleController->IsBundleInBuild(bundle);
}

SceneLoad::SceneLoad(SceneName target, SceneName loading, SceneName common)
    : Target(std::move(target)),
      _loading(std::move(loading)),
      _common(std::move(common)),
      _batchLoader(*OrvantaContext::Instance().BundlesLoader, NoLimit),
      _state(Target, _batchLoader) {}

Engine::Task<> SceneLoad::Run() {
    _watcher.StartTotalWatch();
    _watcher.StartStep("prepare");
    QL::EventManager::Fire(SceneBeforeLoading{Target});

    co_await ShowLoadingScene();

    _watcher.StartStep("clean up after last scene");
    GameState::Instance().SaveIfNeeded();
    QL::MemoryManager::Instance().TrySafeClearMemory(true);

    if (Target.Type == SceneType::Start) co_await RestoreLoginAndUpload();
    co_await DownloadAllRequiredBundlesAsync();
    co_await PrepareConfigsAndSound();
    co_await ProcessDownloadedPictures();
    co_await PrepareControllers();
    co_await TryShowForceUpdateWindow();
    co_await OpenTarget();
    co_await Complete();

    _watcher.EndCurrentStep();
    _watcher.EndTotalWatch();
    QL::Log::Trace(RerorodLogTag::LoadingService, _watcher.ReportLoadingTimes());
}

Engine::Task<> SceneLoad::ShowLoadingScene() {
    _watcher.StartStep("wm prepare");
    WindowManager::Get().PrepareForSceneLoading();
    WindowManager::Get().SetScreenBlock(true);

    _watcher.StartStep("ad prepare");
    if (Target.Type == SceneType::Start || Target.Type == SceneType::Level)
        GameState::Instance().AdvertisementController->TryCreateAdvertisementProvider();

    if (_loading.IsValid()) {
        co_await LoadSceneAsync(_loading);
        // The youngest stays: after a failure there are two loading scenes of one name.
        const auto& open = Engine::World::Get().Scenes();
        std::vector<Engine::Promise<>> unloads;
        for (size_t i = 0; i + 1 < open.size(); ++i)
            unloads.push_back(Engine::Scenes::Get().Unload(open[i]->Name).Result());
        const Engine::Promise<> unloaded = Engine::WhenAll(std::move(unloads));
        co_await unloaded;
    }
    WindowManager::Get().SetScreenBlock(false);
    co_await Engine::NextFrame();
}

Engine::Task<> SceneLoad::RestoreLoginAndUpload() {
    _watcher.StartStep("try restore login");
    Engine::CancellationSource timeout;
    timeout.CancelAfter(LoginFlow::TimeLimit);
    const bool isInTime = co_await LoginFlow::RunSilentLoginFlow(timeout.Token());
    if (!isInTime)
        QL::Log::TraceError(RerorodLogTag::LoginFlow, "silent login flow timed out and was canceled");

    _watcher.StartStep("trigger upload state");
    const GameState& game = GameState::Instance();
    if (game.SavedWithoutUpload && game.CloudController->IsStateUploadAllowed())
        game.CloudController->UploadState();
}

Engine::Task<> SceneLoad::DownloadAllRequiredBundlesAsync() {
    _watcher.StartStep("target scene bundles loading");
    // New configs may name other bundles. All else takes them up once those are here.
    GameState::Instance().SceneController->TryRefreshConfig();
    GameState::Instance().BundleController->TryRefreshConfig();
    const LoadingBundlesComposer composer(Target, _loading);
    if (IsToComeFromCdn(Target) || !composer.ComposeRequiredBundles().IsEmpty()) co_await FindSizes();
    const auto names = composer.ComposeRequiredBundles();

    const QL::EventAction<QL::Loading_BundleProgressChange> onProgress(
        this, &SceneLoad::OnLoadingBundleProgressChange);
    QL::EventManager::Subscribe<QL::Loading_BundleProgressChange>(this, onProgress);
    const Engine::Promise<> batch = _batchLoader.Download(names);
    _state.OnStartDownloadBundles(_batchLoader.TotalSize());
    // A bundle that fails is only logged, and the others still come: the scene may do without it.
    while (!batch.IsSettled() || IsAnyBundleOnItsWay(names)) {
        if (_cancellation.IsCancelled()) OrvantaContext::Instance().BundlesLoader->CancelDownloads();
        co_await Engine::NextFrame();
    }

    QL::EventManager::Unsubscribe<QL::Loading_BundleProgressChange>(onProgress);
    _state.OnUpdateBundlesProgress(1);
    if (Target.Type != SceneType::Start) _cancellation.Token().ThrowIfCancelled();
}

/// They stand in the CDN's list, which also tells of newer versions than those on the device.
Engine::Task<> SceneLoad::FindSizes() {
    const Engine::Promise<> list = OrvantaContext::Instance().BundlesLoader->WaitBundlesInfo();
    try {
        co_await list;
    } catch (const Runtime::Exception&) {
        // Each download will say so.
    }
}

void SceneLoad::OnLoadingBundleProgressChange(const QL::Loading_BundleProgressChange& event) {
    // The batch ends with the first bundle that fails, and the load only with the last.
    if (_batchLoader.IsDownloading()) _state.OnUpdateBundlesProgress(_batchLoader.UpdateProgress(event));
}

Engine::Task<> SceneLoad::PrepareConfigsAndSound() {
    GameState& game = GameState::Instance();
    _watcher.StartStep("config refresh");
    if (LoadingService::IsConfigReloadNeeded(Target))
        OrvantaContext::Instance().ConfigsLoader->DownloadNewestConfigs();
    game.TryRefreshConfigs();
    // The main screen knows what comes instead.
    const bool isLevel = Target.Type == SceneType::Level || Target.Type == SceneType::CrosswordsLevel;
    if (isLevel && !game.BalanceController->HasLevel(game.LevelController->CurLevelId))
        throw Runtime::OperationCanceledException("The level is gone");

    _watcher.StartStep("misc target scene preparation");
    game.ObjectTemplatesController->ClearCache();
    try {
        co_await game.SoundController->OnSceneLoad(Target);
    } catch (const Runtime::Exception&) {
        // The music then begins with a track that is here, or stays silent.
    }
    if (const auto sound = SoundManager::Find()) Music = sound->TryStartMusicAsync(Target).Result();
}

Engine::Task<> SceneLoad::ProcessDownloadedPictures() {
    GameState& game = GameState::Instance();
    Engine::CancellationSource timeout;
    timeout.CancelAfter(PicturesTimeLimit);
    const Engine::CancellationToken token = timeout.Token();

    _watcher.StartStep("Sales sprites processing");
    co_await game.PurchasesController->SalesSubController->ProcessDownloadedResources(token);
    _watcher.StartStep("Cascade sprites processing");
    co_await game.CascadeEventController->ProcessWaitingDownloadRequests(token);
    _watcher.StartStep("Tournament sprites processing");
    co_await game.TournamentController->ProcessAllWaitingDownloads(token);
    _watcher.StartStep("Cross promo sprites processing");
    game.CrossPromoController->ProcessDownloadedResources();
}

Engine::Task<> SceneLoad::PrepareControllers() {
    GameState& game = GameState::Instance();
    _watcher.StartStep("FB avatar load");
    co_await game.AvatarsController->OnSceneLoad(Target);
    _watcher.StartStep("scene tutorials preparation");
    co_await game.TutorialsController->LoadTutorials(Target);
    _watcher.StartStep("load compensations");
    game.CompensationsController->UpdateCompensationsAsync({}).Forget();
    _watcher.EndCurrentStep();
}

/// The window of a client that must be updated never closes: the load stays here.
Engine::Task<> SceneLoad::TryShowForceUpdateWindow() {
    VersionController& version = *GameState::Instance().VersionController;
    if (!version.NeedShowForceUpdateWindow()) co_return;
    const Engine::Promise<> closed;
    version.ShowForceUpdateWindow([closed] { closed.Resolve(); });
    co_await closed;
    co_await Engine::Seconds(0.2);
}

Engine::Task<> SceneLoad::OpenTarget() {
    const Engine::Clock& clock = Engine::Clock::Get();
    const double end = clock.GameTime + UserCodeMaxWaitTime;
    while (!GameState::Instance().GeoInformationController->HasUserCode() && clock.GameTime < end)
        co_await Engine::NextFrame();

    co_await LoadSceneAsync(Target);
    QL::EventManager::Fire(SceneMainSceneLoaded{});
    if (_common.IsValid()) co_await LoadSceneAsync(_common);
    co_await Engine::FrameEnd();
}

Engine::Task<> SceneLoad::Complete() {
    _watcher.StartStep("post scene load preparation");
    const SceneMoment moment{Target, Target.Type};
    QL::EventManager::Fire(SceneInitialized{moment});
    QL::EventManager::Fire(SceneInitializedPost{moment});
    QL::MemoryManager::Instance().TrySafeClearMemory(true);

    co_await Engine::NextFrame();  // a level sets itself up in its second frame, and is not to be seen before
    // A tap would come before the scene has said what may be touched.
    WindowManager::Get().SetScreenBlock(true);
    if (_loading.IsValid()) co_await Engine::Scenes::Get().Unload(_loading.Value);
    WindowManager::Get().SetScreenBlock(false);

    if (const auto& crashes = OrvantaContext::Instance().CustomCrashlyticsLogger)
        crashes->SetCurrentScene(Target.Value);
    QL::EventManager::Fire(SceneLoadCompleted{moment});
    QL::EventManager::Fire(SceneLoadCompletedPost{moment});
}

Engine::Task<> SceneLoad::LoadSceneAsync(SceneName scene) {
    _watcher.StartStep("load " + scene.Value + " bundles");
    const std::string bundleName = GameState::Instance().SceneController->GetBundleForScene(scene);
    QL::BundleHandle bundle;
    if (!bundleName.empty()) {
        const auto download = OrvantaContext::Instance().BundlesLoader->DownloadBundle(bundleName);
        bundle = co_await download;
    }

    _watcher.StartStep("load " + scene.Value + " scene");
    const auto track = [this, type = scene.Type](float progress) {
        if (type == SceneType::Loading) return;
        _state.OnUpdateSceneProgress(progress, type == SceneType::Common ? LoadingSceneState::CommonSceneKey
                                                                         : LoadingSceneState::TargetSceneKey);
    };
    const auto load = Engine::Scenes::Get().Load(scene.Value, Engine::SceneMode::Additive, track);
    Engine::Scene* opened = co_await load;
    if (scene.Type != SceneType::Common) Engine::World::Get().SetActiveScene(*opened);
    _watcher.EndCurrentStep();
}

}  // namespace Rerorod
