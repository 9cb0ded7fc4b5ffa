#include "game/core/account/login/BrainCloudIdentityHelper.h"

#include <algorithm>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/account/LoginInfos.h"
#include "game/core/account/CloudController.h"
#include "game/core/environment/VersionController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "ql/core/EnumFactory.h"
#include "runtime/Describe.h"

namespace Rerorod {

using QL::BrainCloudAuthService;
using QL::BrainCloudAuthServiceResult;
using Runtime::Format;

DESCRIBE_ENUM(BrainCloudLoginResult, "Rerorod.Manager.Room.Login.BrainCloudLoginResult", Success,
              NeedReplaceState, RemoteStateClientVersionHigher, Fail, Cancelled)

/// After a start without a connection the device still knows its profile, and a login must not make another.
static Engine::Task<> ReturnToProfile() {
    if (BrainCloudAuthService::IsAuthenticated() || !BrainCloudAuthService::CanReconnect()) co_return;
    const BrainCloudAuthServiceResult result = co_await BrainCloudAuthService::Reconnect();
    if (result.IsSuccess()) co_await BrainCloudAuthService::GetIdentities();
}

BrainCloudIdentityHelper::Login BrainCloudIdentityHelper::LoginAsync(
    AuthenticationType type, AuthenticationParameters parameters) const {
    const IServiceIdentityHelper& provider = IServiceIdentityHelper::For(type);
    const Token token = parameters.CancellationToken;
    // Who signs in has thought better of a sign-out that is still open.
    if (parameters.LoginType == LoginType::Manual) {
        BrainCloudAuthService::SetSigningOut(false);
        co_await ReturnToProfile();
        // The provider would ask a player who has closed the window by now.
        if (token.IsCancelled()) co_return BrainCloudLoginResult::Cancelled;
    }
    const auto request = BrainCloudAuthService::IsAuthenticated()
                             ? provider.AttachIdentity(parameters.LoginType, token)
                             : provider.Authenticate(parameters);
    const BrainCloudAuthServiceResult result = co_await request;
    if (result.ErrorType == QL::BrainCloudAuthServiceErrorType::MergeProfiles)
        co_return co_await JoinOtherProfile(type, parameters);
    if (!result.IsSuccess()) co_return HandleFailedBrainCloudAuthentication(result);
    co_return co_await HandleSuccessfulBrainCloudAuthentication();
}

BrainCloudIdentityHelper::Login BrainCloudIdentityHelper::JoinOtherProfile(
    AuthenticationType type, AuthenticationParameters parameters) const {
    const Token token = parameters.CancellationToken;
    // A profile is given up only on the cloud's own word that it has no identity.
    const auto identities = co_await BrainCloudAuthService::GetIdentities(token);
    if (!identities.first.IsSuccess()) co_return HandleFailedBrainCloudAuthentication(identities.first);

    const IServiceIdentityHelper& provider = IServiceIdentityHelper::For(type);
    const bool isMerge = BrainCloudAuthService::HasIdentity();
    if (isMerge) {
        // Two people may share a device. Only a player's own word makes one profile of two.
        if (parameters.LoginType == LoginType::Silent) co_return BrainCloudLoginResult::Fail;
        // The other save may take the place of this profile's, which another device may have made better.
        const BrainCloudLoginResult comparison = co_await CompareSaves();
        if (comparison != BrainCloudLoginResult::Success) co_return comparison;
    }
    const auto request = isMerge ? provider.MergeIdentity(token) : provider.SmartSwitchAuthenticate(token);
    const BrainCloudAuthServiceResult result = co_await request;
    if (result.IsSuccess()) co_return co_await HandleSuccessfulBrainCloudAuthentication();
    if (isMerge) co_return HandleFailedBrainCloudAuthentication(result);
    ReportFailure("HandleSmartSwitchAuthenticationResult", "Smart switch authentication", result);
    co_return BrainCloudLoginResult::Fail;
}

BrainCloudIdentityHelper::Login BrainCloudIdentityHelper::CompareSaves() const {
    using Verdict = QL::CheckRemoteStateResultType;
    const QL::CheckRemoteStateResult check = co_await CloudController::CheckRemoteState({});
    if (check.ResultType == Verdict::NeedReplaceState) co_return BrainCloudLoginResult::NeedReplaceState;
    if (check.ResultType == Verdict::RemoteStateClientVersionHigher) {
        DemandUpdate();
        co_return BrainCloudLoginResult::RemoteStateClientVersionHigher;
    }
    if (!check.IsLocalPreferred()) {
        ShowError("HandleSuccessfulBrainCloudAuthentication: LoginResultType.Fail");
        co_return check.ResultType == Verdict::Cancelled ? BrainCloudLoginResult::Cancelled
                                                         : BrainCloudLoginResult::Fail;
    }
    co_return BrainCloudLoginResult::Success;
}

BrainCloudIdentityHelper::Login BrainCloudIdentityHelper::HandleSuccessfulBrainCloudAuthentication() const {
    co_await BrainCloudAuthService::GetIdentities();
    const BrainCloudLoginResult comparison = co_await CompareSaves();
    if (comparison != BrainCloudLoginResult::Success) co_return comparison;

    const bool isRewarded = TryAddLoginReward();
    // A merge may have put the other profile's save, which is worse, into the cloud.
    co_await GameState::Instance().CloudController->UploadStateAsync({});
    // It would also stay over a level that is being loaded.
    using enum SceneType;
    const SceneType scene = GameState::Instance().SceneController->GetCurrentScene().Type;
    const bool isAtLevel = scene == Level || scene == CrosswordsLevel || scene == Loading;
    if (isRewarded && !isAtLevel) co_await SystemDialogs::TryShowCommonRewardWindow();
    if (_continueAction) _continueAction(true);
    co_return BrainCloudLoginResult::Success;
}

bool BrainCloudIdentityHelper::TryAddLoginReward() {
    GameState& game = GameState::Instance();
    const auto isChosen = [&](AuthenticationType type) {
        return type != AuthenticationType::Google || !game.CloudController->IsGpgsAutologinEnabled();
    };
    if (game.CloudController->LoginRewardReceived() || !BrainCloudAuthService::HasIdentity() ||
        std::ranges::none_of(BrainCloudAuthService::CachedAuthTypes(), isChosen))
        return false;

    RewardItemInfo coins;
    coins.Name = QL::ConvertToString(CurrencyType::Soft);
    coins.Type = RewardItemType::Currency;
    coins.Value = game.DefsController->BrainCloudLoginInfo()->SoftCurrencyLoginReward;
    if (coins.Value <= 0) return false;
    const UnsaveGroup group = game.BeginGroupSave();
    game.RewardsController->AddPendingRewards({coins}, "braincloud_login", RewardsTrack::General);
    game.CloudController->SetLoginRewardReceived(true);
    return true;
}

BrainCloudAuthService::Operation BrainCloudIdentityHelper::DetachIdentityAsync(
    AuthenticationType type) const {
    const BrainCloudAuthServiceResult result = co_await IServiceIdentityHelper::For(type).DetachIdentity();
    if (result.IsSuccess())
        co_await BrainCloudAuthService::GetIdentities();
    else
        ReportFailure("HandleDetachIdentityResult", "Detach identity", result);
    co_return result;
}

void BrainCloudIdentityHelper::DemandUpdate() {
    VersionController& version = *GameState::Instance().VersionController;
    version.ForceDeprecatedFlag = true;
    version.ShowForceUpdateWindow();
}

BrainCloudLoginResult BrainCloudIdentityHelper::HandleFailedBrainCloudAuthentication(
    BrainCloudAuthServiceResult result) const {
    if (_showErrorWindowOnBrainCloudAuthFailure)
        ShowError(Format("HandleFailedBrainCloudAuthentication: BrainCloudAuthServiceErrorType.{0}",
                         result.ErrorType));
    return BrainCloudLoginResult::Fail;
}

void BrainCloudIdentityHelper::ReportFailure(std::string_view handler, std::string_view what,
                                             BrainCloudAuthServiceResult result) const {
    const std::string message =
        Format("BrainCloudIdentityHelper.{0}: {1} error: {2}", handler, what, result.ErrorType);
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>(message), true);
    ShowError(Format("{0}: BrainCloudAuthServiceErrorType.{1}", handler, result.ErrorType));
}

void BrainCloudIdentityHelper::ShowError(const std::string& devText) const {
    SystemDialogs::ShowErrorWindow(ErrorWindowType::GameError, "BrainCloudIdentityHelper." + devText,
                                   [continueAction = _continueAction] {
                                       if (continueAction) continueAction(false);
                                   });
}

}  // namespace Rerorod
