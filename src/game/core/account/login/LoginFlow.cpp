#include "game/core/account/login/LoginFlow.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/account/LoginInfos.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/login/BrainCloudIdentityHelper.h"
#include "game/core/account/login/CloudSave.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/loading/LoadingWatcher.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/core/state/TimeController.h"
#include "game/core/windows/SystemDialogs.h"

namespace Rerorod {

using Engine::Task;
using QL::BrainCloudAuthService;

namespace {

struct LoginHistory {
    int32_t FailedReconnectAttemptsByTimeoutCount = 0;
};

int32_t& TimeoutCount() {
    return Engine::World::Get().Part<LoginHistory>().FailedReconnectAttemptsByTimeoutCount;
}

CloudController& Cloud() {
    return *GameState::Instance().CloudController;
}

bool CanReachCloud() {
    return CloudController::IsLoginSupportingPlatform() && BrainCloudAuthService::IsInitialized() &&
           InternetWatcher::IsInternetAvailable();
}

// The save

/// The next person on the device gets neither the save nor the providers' sessions. A reset that fails goes
/// on waiting, and holds the uploads back.
void HandleStateResetIfNecessary() {
    if (!BrainCloudAuthService::NeedResetState()) return;
    using enum AuthenticationType;
    for (const AuthenticationType type : {Facebook, Google, Apple})
        BrainCloudIdentityHelper::LogoutExternalService(type);
    GameState::Instance().ResetGame(false);
    if (GameState::Instance().IsFirstSession) BrainCloudAuthService::ResetNeedResetState();
}

/// A replacement that fails goes on waiting, and holds the uploads back.
void HandleStateReplaceIfNecessary() {
    const auto waiting =
        BrainCloudAuthService::StateDataToReplace().Get(BrainCloudAuthService::MainEntityType);
    const auto* save = dynamic_cast<const CloudSave*>(waiting.RemoteState.get());
    if (!save) return;
    if (save->IsBetterThanLocal()) {  // the player may have played on since the comparison
        if (!GameState::Instance().ReplaceSave(*save->Data)) return;
        // Only an upload takes the support desk's mark off, with which that save would win at every start.
        if (save->Data->ChangedExternally) Cloud().SetAnonymousStateUploadOverrideEnabled(true);
        Cloud().AllowUploadOver(waiting.EntityVersion);
    }
    BrainCloudAuthService::ResetStateDataToReplace(BrainCloudAuthService::MainEntityType);
}

Task<> HandleSuccessfulAuthentication() {
    using enum QL::CheckRemoteStateResultType;
    const Engine::CancellationToken never;
    const QL::CheckRemoteStateResult check = co_await CloudController::CheckRemoteState(never);
    if (check.IsLocalPreferred()) {
        BrainCloudIdentityHelper::TryAddLoginReward();  // the game may have ended before the cloud's yes
    } else if (check.ResultType == RemoteStateClientVersionHigher) {
        BrainCloudIdentityHelper::DemandUpdate();
    } else if (check.ResultType != NeedReplaceState) {
        QL::Log::TraceErrorFormat(RerorodLogTag::LoginFlow,
                                  "Failed to handle successful brainCloud authentication: {0}",
                                  check.ResultType);
    }
}

// Logins

bool Succeeded(QL::BrainCloudAuthServiceResult result, std::string_view complaint) {
    if (!result.IsSuccess()) QL::Log::TraceErrorFormat(RerorodLogTag::LoginFlow, complaint, result.ErrorType);
    return result.IsSuccess();
}

Task<bool> TryReconnect(Engine::CancellationToken token) {
    co_await BrainCloudAuthService::FinishDeletion(token);
    if (!BrainCloudAuthService::CanReconnect()) co_return false;
    const QL::BrainCloudAuthServiceResult result = co_await BrainCloudAuthService::Reconnect(token);
    co_return Succeeded(result, "Failed to reconnect: {0}");
}

/// False also when the player has left the profile: an earlier run may have ended before that was done.
Task<bool> TryReconnectOrLeave(Engine::CancellationToken token) {
    const bool isBack = co_await TryReconnect(token);
    if (!isBack || !BrainCloudAuthService::IsSigningOut()) co_return isBack;

    co_await BrainCloudAuthService::GetIdentities();  // without one nothing is uploaded
    const bool hasLeft = co_await CloudController::SignOut();
    if (!hasLeft)
        BrainCloudAuthService::SetSigningOut(true);  // at the next start, as nobody tells the player
    HandleStateResetIfNecessary();
    co_return !hasLeft;
}

Task<bool> TryLoginAnonymous() {
    if (BrainCloudAuthService::IsAuthenticated() ||
        !GameState::Instance().DefsController->FeaturesInfo()->AnonymousLogin)
        co_return false;
    const QL::BrainCloudAuthServiceResult result = co_await BrainCloudAuthService::AuthenticateAnonymous();
    co_return Succeeded(result, "Failed to authenticate anonymous user: {0}");
}

/// False when the cache may be wrong about the profile that is logged in.
Task<bool> RefreshIdentities() {
    if (!BrainCloudAuthService::IsAuthenticated()) co_return true;
    const auto answer = co_await BrainCloudAuthService::GetIdentities();
    co_return answer.first.IsSuccess();
}

/// For providers that never answer.
Engine::CancellationToken ProviderLimit(double seconds = LoginFlow::TimeLimit) {
    Engine::CancellationSource limit;
    limit.CancelAfter(seconds);
    return limit.Token();
}

Task<bool> RestoreExternalLogin(AuthenticationType type, Engine::CancellationToken limit) {
    const bool isLoggedIn = co_await BrainCloudIdentityHelper::IsExternalServiceLoggedIn(type, limit);
    // One that has kept silent would now ask the player, and nobody would wait for the answer.
    if (isLoggedIn || limit.IsCancelled()) co_return isLoggedIn;
    co_return co_await BrainCloudIdentityHelper::LoginExternalService(LoginType::Silent, type, limit);
}

Task<> TryRestoreExternalLogins() {
    const std::vector<AuthenticationType> types = BrainCloudAuthService::CachedAuthTypes();
    const Engine::CancellationToken limit = ProviderLimit();
    for (const AuthenticationType type : types) {
        if (!BrainCloudIdentityHelper::IsAuthenticationTypeSupportedOnPlatform(type)) continue;
        const bool isRestored = co_await RestoreExternalLogin(type, limit);
        if (!isRestored)
            QL::Log::TraceErrorFormat(RerorodLogTag::LoginFlow, "Failed to switch identity: {0}", type);
    }
}

/// For a login that came after the start had stopped waiting, or whose identities did not come. False when
/// the time ran out.
Task<bool> CatchUpOnIdentities(Engine::CancellationToken token) {
    if (!BrainCloudAuthService::AreIdentitiesUnknown()) co_return true;
    co_await BrainCloudAuthService::GetIdentities(token);
    if (token.IsCancelled()) {
        ++TimeoutCount();
        co_return false;
    }
    co_await TryRestoreExternalLogins();
    co_return true;
}

// The device's Google account

Task<bool> TryConnectGpgs(bool allowCreateNewAcc) {
    if (BrainCloudAuthService::IsLinked(AuthenticationType::Google)) co_return false;
    const BrainCloudIdentityHelper helper(nullptr, false);
    // The way into another profile asks the cloud twice before it asks the provider again.
    const Engine::CancellationToken limit = ProviderLimit(3 * LoginFlow::TimeLimit);
    const auto login =
        helper.LoginAsync(AuthenticationType::Google, {LoginType::Silent, allowCreateNewAcc, limit});
    const BrainCloudLoginResult result = co_await login;
    co_return result == BrainCloudLoginResult::Success;
}

Task<> TryDisconnectGpgs() {
    if (BrainCloudAuthService::CachedAuthTypes().size() > 1) {
        // A device without a Google account says nothing about the player's other ones.
        if (!QL::GooglePlayGamesAuthService::IsLoggedIn()) co_return;
        const BrainCloudIdentityHelper helper(nullptr, true);
        co_await helper.DetachIdentityAsync(AuthenticationType::Google);
        co_return;
    }
    co_await CloudController::SignOut();
    HandleStateResetIfNecessary();
}

/// True when a login may have happened.
Task<bool> HandleExternalGpgsAccountChanges() {
    if (!BrainCloudAuthService::IsAuthenticated() && !Cloud().IsGpgsAutologinEnabled()) co_return false;
    if (!Cloud().IsGoogleLoginEnabled() || !InternetWatcher::IsInternetAvailable()) co_return false;

    const Engine::CancellationToken limit = ProviderLimit();
    co_await RestoreExternalLogin(AuthenticationType::Google, limit);
    if (limit.IsCancelled()) co_return false;  // which does not mean that the account has changed
    const std::string current = QL::GooglePlayGamesAuthService::AuthUserId();
    const std::string attached = BrainCloudAuthService::CachedAuthIds().Get(AuthenticationType::Google);
    if (!attached.empty() && attached != current) {
        co_await TryDisconnectGpgs();
        if (current.empty()) co_return false;
        const bool isConnected = co_await TryConnectGpgs(false);
        if (isConnected) co_return true;
    }
    if (!Cloud().IsGpgsAutologinEnabled() || current.empty()) co_return false;
    co_await TryConnectGpgs(true);
    co_return true;
}

// The invitation

Task<bool> TryShowLoginScreen() {
    const auto info = GameState::Instance().DefsController->BrainCloudLoginInfo();
    const Runtime::DateTime now = GameState::Instance().TimeController->InterpolatedTime();
    if (!Cloud().MayInviteToLogin(info->LaunchReminderStartLevel) ||
        Cloud().LaunchReminderTimeoutEnd() >= now)
        co_return false;

    Cloud().SetLaunchReminderTimeoutEnd(now + info->LaunchReminderTimeout.Span);
    const bool hasNoLoginError = co_await SystemDialogs::TryShowLoginScreen();
    if (hasNoLoginError && Cloud().MayInviteToLogin(info->YouSureWarningStartLevel) &&
        Cloud().YouSureWarningTimeoutEnd() < now) {
        Cloud().SetYouSureWarningTimeoutEnd(now + info->YouSureWarningTimeout.Span);
        co_await SystemDialogs::TryShowAreYouSureLoginWindow();
    }
    co_return true;
}

Task<> RunStepsAfterReconnect(LoadingWatcher& watcher, bool mayHaveLoggedIn) {
    const bool areIdentitiesKnown = co_await RefreshIdentities();
    if (areIdentitiesKnown) {
        watcher.StartStep("gpgs account changes");
        const bool hasChanged = co_await HandleExternalGpgsAccountChanges();
        watcher.StartStep("show login screen");
        const bool isShown = co_await TryShowLoginScreen();
        watcher.StartStep("reset state if necessary");
        if (isShown) HandleStateResetIfNecessary();
        mayHaveLoggedIn |= hasChanged || isShown;
    }

    watcher.StartStep("login anonymous");
    const bool isAnonymous = co_await TryLoginAnonymous();
    watcher.StartStep("handle successful auth");
    // The save that the cloud's is compared with must be the one that stays.
    HandleStateResetIfNecessary();
    if ((mayHaveLoggedIn || isAnonymous) && BrainCloudAuthService::IsAuthenticated()) {
        co_await HandleSuccessfulAuthentication();
        co_await RefreshIdentities();
    }
    watcher.StartStep("handle reset and replaces");
    HandleStateReplaceIfNecessary();
    watcher.StartStep("restore external logins");
    co_await TryRestoreExternalLogins();
}

}  // namespace

Task<bool> LoginFlow::RunLoginFlow(Engine::CancellationToken cancellationToken) {
    HandleStateResetIfNecessary();
    if (!CanReachCloud()) co_return true;
    LoadingWatcher watcher;
    watcher.StartTotalWatch();
    watcher.StartStep("reconnect attempt");
    const bool isReconnected = co_await TryReconnectOrLeave(cancellationToken);
    const bool isInTime = !cancellationToken.IsCancelled();
    if (isInTime)
        co_await RunStepsAfterReconnect(watcher, isReconnected);
    else
        ++TimeoutCount();
    watcher.EndCurrentStep();
    watcher.EndTotalWatch();
    QL::Log::Trace(RerorodLogTag::LoginFlow, watcher.ReportLoadingTimes());
    co_return isInTime;
}

Task<bool> LoginFlow::RunSilentLoginFlow(Engine::CancellationToken cancellationToken) {
    HandleStateResetIfNecessary();
    if (!CanReachCloud() || TimeoutCount() >= MaxFailedLoginAttempts) co_return true;
    if (BrainCloudAuthService::IsAuthenticated()) co_return co_await CatchUpOnIdentities(cancellationToken);
    co_await TryReconnect(cancellationToken);
    if (!cancellationToken.IsCancelled()) co_await TryLoginAnonymous();
    // A cloud that never answers must not cost every load its time-out, be there a profile or not.
    if (cancellationToken.IsCancelled() && !BrainCloudAuthService::IsAuthenticated()) {
        ++TimeoutCount();
        co_return false;
    }
    HandleStateReplaceIfNecessary();
    co_await RefreshIdentities();
    co_await TryRestoreExternalLogins();
    co_return true;
}

}  // namespace Rerorod
