#include "engine/tasks/Clock.h"
#include "libs/auth/BrainCloudRequest.h"

// The logins and identities of the BrainCloudAuthService.
namespace QL {

using Runtime::Format;
using Services::CloudIdentity;
using Services::ReasonCodes;
using Operation = BrainCloudAuthService::Operation;
using CloudError = BrainCloudAuthServiceErrorType;

namespace {

void TryUpdateServerTime(const BrainCloudRequest& request) {
    constexpr const char* failure = "TryUpdateServerTime: failed to update server time";
    const auto response = request.Success() ? request.Read<ServerTime>(failure) : std::nullopt;
    if (!response) return;
    if (!response->data || response->data->server_time > Runtime::DateTime(9000, 1, 1).ToUnixMilliseconds())
        return BrainCloudRequest::Report(failure);
    BrainCloudState& state = BrainCloudState::Get();
    state.LastKnownServerTime = Runtime::DateTime::FromUnixMilliseconds(response->data->server_time);
    state.LastKnownServerTimeOffset = Engine::Clock::Get().RealTime;
    state.OnServerTimeUpdated.Fire();
}

BrainCloudAuthServiceResult FireIfSuccess(BrainCloudAuthServiceResult result, EventBus<>& event) {
    if (result.IsSuccess()) event.Fire();
    return result;
}

BrainCloudAuthServiceResult FinishLogin(const BrainCloudRequest& request) {
    TryUpdateServerTime(request);
    return FireIfSuccess(request.GetAuthenticateResult(), BrainCloudAuthService::OnLoggedIn());
}

void ForgetStoredIds() {
    BrainCloudState::Client().ResetStoredProfileId();
    BrainCloudState::Client().ResetStoredAnonymousId();
}

void FinishLeaving(EventBus<>& event) {
    BrainCloudState::SetLeaving(BrainCloudAuthService::NeedResetState() ? LeavingStep::Reset
                                                                        : LeavingStep::None);
    ForgetStoredIds();
    BrainCloudState::Client().Reset();
    BrainCloudState::Get().InitClient();
    BrainCloudAuthService::ResetCachedAuthTypes();
    event.Fire();
}

/// What was decided about the last profile must not befall the next one.
Operation SettleLastProfile(Engine::CancellationToken token) {
    BrainCloudAuthService::SetSigningOut(false);
    return BrainCloudAuthService::FinishDeletion(std::move(token));
}

bool LacksLogin(std::string_view operation, const std::string& methodName) {
    if (BrainCloudAuthService::IsAuthenticated()) return false;
    BrainCloudRequest::Report(Format("{0}: not authenticated, methodName: '{1}'", operation, methodName));
    return true;
}

}  // namespace

bool BrainCloudAuthService::IsAuthenticated() {
    return IsInitialized() && BrainCloudState::Client().IsAuthenticated() && !IsDeletionOpen();
}

std::string BrainCloudAuthService::ProfileId() {
    return IsAuthenticated() ? BrainCloudState::Client().ProfileId() : "";
}

bool BrainCloudAuthService::CanReconnect() {
    return IsInitialized() && !BrainCloudState::Client().GetStoredProfileId().empty() &&
           !BrainCloudState::Client().GetStoredAnonymousId().empty() && !IsDeletionOpen();
}

Operation BrainCloudAuthService::Authenticate(CloudIdentity identity, bool forceCreate, Token token) {
    const std::string methodName = Format("Authenticate{0}", identity.Type);
    if (IsAuthenticated()) {
        BrainCloudRequest::Report(
            Format("Authenticate: already authenticated, methodName: '{0}'", methodName));
        co_return CloudError::AlreadyAuthenticated;
    }
    const Result settled = co_await SettleLastProfile(token);
    if (!settled.IsSuccess()) co_return settled;
    BrainCloudRequest request(methodName, token);
    BrainCloudState::Client().Authenticate(identity, forceCreate, request.Callback());
    co_await request.Wait();
    co_return FinishLogin(request);
}

Operation BrainCloudAuthService::AuthenticateAnonymous(Token token) {
    if (IsAuthenticated()) {
        BrainCloudRequest::Report("AuthenticateAnonymous: already authenticated");
        co_return CloudError::AlreadyAuthenticated;
    }
    const Result settled = co_await FinishDeletion(token);
    if (!settled.IsSuccess()) co_return settled;
    Services::ICloudClient& client = BrainCloudState::Client();
    for (bool isRetry = false;; isRetry = true) {
        BrainCloudRequest request("AuthenticateAnonymous", token);
        client.AuthenticateAnonymous(request.Callback());
        co_await request.Wait();
        if (isRetry || !request.FailedWith(ReasonCodes::SwitchingProfiles)) co_return FinishLogin(request);
        BrainCloudRequest::LogError("AuthenticateAnonymous: switching profiles");
        client.ResetStoredProfileId();
        client.ResetStoredAnonymousId();
        SetSigningOut(false);  // that profile is gone
    }
}

Operation BrainCloudAuthService::Reconnect(Token token) {
    if (!CanReconnect()) {
        BrainCloudRequest::Report("Reconnect: no stored profile id or anonymous id");
        co_return CloudError::NoStoredCredentials;
    }
    BrainCloudRequest request("Reconnect", token);
    BrainCloudState::Client().Reconnect(request.Callback());
    co_await request.Wait();
    co_return FinishLogin(request);
}

Operation BrainCloudAuthService::SmartSwitchAuthenticate(CloudIdentity identity, Token token) {
    const std::string methodName = Format("SmartSwitchAuthenticate{0}", identity.Type);
    if (LacksLogin("SmartSwitchAuthenticate", methodName)) co_return CloudError::NotAuthenticated;
    BrainCloudRequest request(methodName, token);
    BrainCloudState::Client().SmartSwitchAuthenticate(identity, true, request.Callback());
    co_await request.Wait();
    co_return FireIfSuccess(request.GetAuthenticateResult(), OnLoggedIn());
}

// Leaving the profile

bool BrainCloudAuthService::IsSigningOut() {
    return BrainCloudState::Leaving() == LeavingStep::SigningOut;
}

void BrainCloudAuthService::SetSigningOut(bool isSigningOut) {
    if (isSigningOut == IsSigningOut()) return;
    BrainCloudState::SetLeaving(isSigningOut ? LeavingStep::SigningOut : LeavingStep::None);
}

Operation BrainCloudAuthService::Logout() {
    Services::ICloudClient& client = BrainCloudState::Client();
    BrainCloudState::SetLeaving(LeavingStep::Reset);
    BrainCloudRequest request("Logout", {});
    client.Logout(true, request.Callback());
    co_await request.Wait();
    FinishLeaving(OnLoggedOut());
    co_return request.GetTypicalResult();
}

void BrainCloudAuthService::BeginDeletion() {
    BrainCloudState::SetLeaving(LeavingStep::Deletion);
}

bool BrainCloudAuthService::IsDeletionOpen() {
    return BrainCloudState::Leaving() == LeavingStep::Deletion ||
           BrainCloudState::Leaving() == LeavingStep::DeletionInCloud;
}

Operation BrainCloudAuthService::DeleteUser() {
    BeginDeletion();
    return FinishDeletion();
}

Operation BrainCloudAuthService::FinishDeletion(Token token) {
    if (!IsDeletionOpen()) co_return Result::Successful();
    Services::ICloudClient& client = BrainCloudState::Client();
    bool isGone = false;
    if (!client.IsAuthenticated()) {
        BrainCloudRequest request("Reconnect", token);
        client.Reconnect(request.Callback());
        co_await request.Wait();
        isGone = request.FailedWith(ReasonCodes::MissingProfileError);
        if (!isGone && !request.Success()) co_return request.GetTypicalResult();
    }
    if (!isGone) {
        BrainCloudRequest request("DeleteUser", {});
        client.DeleteUser(request.Callback());
        co_await request.Wait();
        isGone = request.Success() || request.FailedWith(ReasonCodes::MissingProfileError);
        // A refusal ends it while there is a save to go back to. Without an answer it may have happened.
        if (!isGone && NeedResetState() && !request.FailedWith(ReasonCodes::ClientNetworkErrorTimeout))
            BrainCloudState::SetLeaving(LeavingStep::None);
        if (!isGone) co_return request.GetTypicalResult();
    }
    FinishLeaving(OnUserDeleted());
    co_return Result::Successful();
}

bool BrainCloudAuthService::NeedResetState() {
    return BrainCloudState::Leaving() == LeavingStep::Reset ||
           BrainCloudState::Leaving() == LeavingStep::Deletion;
}

void BrainCloudAuthService::ResetNeedResetState() {
    const bool isInCloud = IsDeletionOpen();
    // The program may have ended before the cloud answered, and then still knows the way back.
    if (!isInCloud && IsInitialized() && !IsAuthenticated()) ForgetStoredIds();
    BrainCloudState::Get().StateDataToReplace.Clear();
    BrainCloudState::SetLeaving(isInCloud ? LeavingStep::DeletionInCloud : LeavingStep::None);
}

// Identities

BrainCloudAuthService::OperationWith<std::string> BrainCloudAuthService::GetIdentities(Token token) {
    BrainCloudRequest request("GetIdentities", token);
    BrainCloudState::Client().GetIdentities(request.Callback());
    co_await request.Wait();
    if (!request.Success()) co_return {request.GetTypicalResult(), ""};
    const auto response = request.Read<GetIdentitiesData>();
    if (!response || !response->data) co_return {CloudError::UnknownInternalError, ""};

    BrainCloudState& state = BrainCloudState::Get();
    state.CachedAuthTypes.clear();
    state.CachedAuthIds.Clear();
    state.CachedProfileId = ProfileId();
    for (const auto& [name, userId] : response->data->identities) {
        const AuthenticationType type = Services::AuthenticationTypeFromString(name);
        if (type == AuthenticationType::Unknown) continue;
        state.CachedAuthTypes.push_back(type);
        state.CachedAuthIds.Add(type, userId);
    }
    OnCachedAuthTypesChanged().Fire();
    co_return {Result::Successful(), request.Body()};
}

const std::vector<AuthenticationType>& BrainCloudAuthService::CachedAuthTypes() {
    return BrainCloudState::Get().CachedAuthTypes;
}

const Runtime::OrderedMap<AuthenticationType, std::string>& BrainCloudAuthService::CachedAuthIds() {
    return BrainCloudState::Get().CachedAuthIds;
}

void BrainCloudAuthService::ResetCachedAuthTypes() {
    BrainCloudState::Get().CachedAuthTypes.clear();
    BrainCloudState::Get().CachedAuthIds.Clear();
    BrainCloudState::Get().CachedProfileId.clear();
    OnCachedAuthTypesChanged().Fire();
}

bool BrainCloudAuthService::AreIdentitiesUnknown() {
    return IsAuthenticated() && BrainCloudState::Get().CachedProfileId != ProfileId();
}

Operation BrainCloudAuthService::AttachIdentity(CloudIdentity identity, Token token) {
    const std::string methodName = Format("Attach{0}Identity", identity.Type);
    if (LacksLogin("AttachIdentity", methodName)) co_return CloudError::NotAuthenticated;
    // The cloud would refuse a second identity of that type, even when it is the same.
    if (!AreIdentitiesUnknown() && CachedAuthIds().Get(identity.Type) == identity.UserId)
        co_return Result::Successful();
    BrainCloudRequest request(methodName, token);
    BrainCloudState::Client().AttachIdentity(identity, request.Callback());
    co_await request.Wait();
    co_return request.GetAttachIdentityResult();
}

Operation BrainCloudAuthService::DetachIdentity(CloudIdentity identity, bool continueAnonymous, Token token) {
    const std::string methodName = Format("Detach{0}Identity", identity.Type);
    if (LacksLogin("DetachIdentity", methodName)) co_return CloudError::NotAuthenticated;
    if (!IsLinked(identity.Type)) {
        BrainCloudRequest::Report(
            Format("DetachIdentity: identity type '{0}' is not attached, methodName: '{1}'", identity.Type,
                   methodName));
        co_return CloudError::MissingIdentity;
    }
    BrainCloudRequest request(methodName, token);
    BrainCloudState::Client().DetachIdentity(identity, continueAnonymous, request.Callback());
    co_await request.Wait();
    co_return request.GetDetachIdentityResult();
}

Operation BrainCloudAuthService::MergeIdentity(CloudIdentity identity, Token token) {
    const std::string methodName = Format("Merge{0}Identity", identity.Type);
    if (LacksLogin("MergeIdentity", methodName)) co_return CloudError::NotAuthenticated;
    BrainCloudRequest request(methodName, token);
    BrainCloudState::Client().MergeIdentity(identity, request.Callback());
    co_await request.Wait();
    if (!request.Success()) co_return request.GetAuthenticateResult();

    const auto response = request.Read<MergeIdentityData>("MergeIdentity: failed to parse response");
    if (!response) co_return CloudError::UnknownInternalError;
    if (!response->data || response->data->profileId.empty())
        BrainCloudRequest::Report("MergeIdentity: profileId is null or empty");
    else
        BrainCloudState::Client().SetStoredProfileId(response->data->profileId);
    co_await GetIdentities(token);
    co_return FireIfSuccess(Result::Successful(), OnMergedIdentity());
}

}  // namespace QL
