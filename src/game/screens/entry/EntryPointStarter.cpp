#include "game/screens/entry/EntryPointStarter.h"

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/login/LoginFlow.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "libs/auth/social/FacebookAuthService.h"
#include "libs/auth/social/GooglePlayGamesAuthService.h"
#include "libs/auth/social/SignInWithAppleAuthService.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EntryPointStarter, "Rerorod.Starter.EntryPoint.EntryPointStarter") {
    type.base<Engine::Component>();
    type.member("AppsFlyerWrapper", &EntryPointStarter::AppsFlyerWrapper);
}

namespace {

struct EntryHistory {
    bool IsFirstLoad = true;
};

QL::AppsflyerPlatform GetAppsflyerPlatform() {
    using enum QL::AppsflyerPlatform;
    if (Configs::IsIos()) return Ios;
    if (Configs::IsAmazon()) return AmazonAndroid;
    return Configs::IsGoogle() ? GoogleAndroid : Other;
}

}  // namespace

Engine::Task<> EntryPointStarter::AsyncInit() {
    bool& isFirstLoad = Engine::World::Get().Part<EntryHistory>().IsFirstLoad;
    co_await DownloadCommonWindows();
    if (isFirstLoad) {
        QL::IConfigsLoader& configs = *OrvantaContext::Instance().ConfigsLoader;
        configs.ResetLastLoadTime();
        configs.DownloadNewestConfigs();
    }
    InitManagers();
    if (isFirstLoad) co_await StartServices();
    co_await LogIn();
    co_await GameState::Instance().AdvertisementController->TryInitializeAdaptersAsync();
    isFirstLoad = false;
    LoadGameScene();
}

Engine::Task<> EntryPointStarter::DownloadCommonWindows() {
    const auto download = OrvantaContext::Instance().BundlesLoader->DownloadBundle("common_windows");
    try {
        co_await download;
    } catch (const Runtime::Exception& error) {
        QL::Log::TraceErrorFormat(QL::LogTag::Bundles, "Loading common_windows bundle failed with error: {0}",
                                  error.ToString());
    }
}

/// Nothing that could follow the player starts before the question for consent is answered.
Engine::Task<> EntryPointStarter::StartServices() {
    PrepareAppsflyer();
    WindowManager::Get().ClearWindowCache();
    co_await PrivacyFlow::RunPrivacyFlow(&CommonWindowsHelper::ShowAttPreviewWindow);
    PrivacyFlow::ReportAdvertisingId();
    if (!AppsFlyerWrapper->IsSdkStarted())
        AppsFlyerWrapper->StartAppsFlyerAfterConsent(PrivacyFlow::CreateAppsFlyerExternalStartData());

    const CloudController& cloud = *GameState::Instance().CloudController;
    QL::FacebookAuthService::TryInitialize(cloud.IsFacebookLoginEnabled());
    QL::GooglePlayGamesAuthService::TryInitialize(cloud.IsGoogleLoginEnabled());
    QL::SignInWithAppleAuthService::TryInitialize(cloud.IsAppleLoginEnabled());
}

Engine::Task<> EntryPointStarter::LogIn() {
    Engine::CancellationSource timeout;
    timeout.CancelAfter(LoginFlow::TimeLimit);
    const bool isInTime = co_await LoginFlow::RunLoginFlow(timeout.Token());
    if (!isInTime) QL::Log::TraceError(RerorodLogTag::LoginFlow, "Login flow timed out and was canceled");
}

void EntryPointStarter::PrepareAppsflyer() {
    if (AppsFlyerWrapper->IsSdkStarted()) return;
    // The answer comes over the network, as a rule when this scene is long gone.
    AppsFlyerWrapper->ConversionDataReceived.Subscribe(
        AppsFlyerWrapper, &AbTestConfigSelectionController::OnConversionDataReceived);
    AppsFlyerWrapper->InitAppsflyer({.DevKey = Configs::Current().AppsflyerDevKey,
                                     .IosAppId = Configs::Current().AppsflyerAppId,
                                     .GoogleApiPublicKey = Configs::Current().GoogleApiPublicKey,
                                     .IsDebug = Configs::IsQa(),
                                     .Platform = GetAppsflyerPlatform()});
}

void EntryPointStarter::LoadGameScene() {
    const GameState& game = GameState::Instance();
    if (game.ProgressController->MaxProgressLevel().LevelIndex != 0 ||
        game.ProgressController->IsPrestigeRunning())
        return OrvantaContext::Instance().LoadingService->GoToStart();

    const bool isCrossword = game.DefsController->FeaturesInfo()->NewGameplay;
    const LevelId first{{ProgressController::RidoRestaurant},
                        0,
                        isCrossword ? LevelHandlerType::CrosswordRegular : LevelHandlerType::Regular};
    game.LevelController->StartLevel({first});
}

void EntryPointStarter::OnLoadFailed(const Runtime::ExceptionPtr& exception) {
    QL::Log::TraceException(exception, true);
    SystemDialogs::ShowErrorWindow(ErrorWindowType::LoadingError, exception->Message());
}

}  // namespace Rerorod
