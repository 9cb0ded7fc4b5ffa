#include "libs/auth/BrainCloudAuthService.h"

#include "engine/tasks/Clock.h"
#include "libs/auth/BrainCloudRequest.h"

namespace QL {

bool BrainCloudExternalDependencies::IsValid() const {
    return !SecretKey.empty() && !AppId.empty() && !ClientVersionString.empty() && !BrainCloudUrl.empty() &&
           JsonSerializer;
}

void BrainCloudAuthService::TryInitialize(BrainCloudExternalDependencies externalDependencies) {
    BrainCloudState& state = BrainCloudState::Get();
    if (state.IsInitialized) return;
    if (!externalDependencies.IsValid())
        return BrainCloudRequest::ReportInit("InitBrainCloudWrapper: invalid init parameters");
    state.Dependencies = std::move(externalDependencies);
    try {
        state.InitClient();
        state.IsInitialized = true;
    } catch (...) {
        BrainCloudRequest::ReportInit("TryInitialize: the client did not start",
                                      Runtime::ExceptionPtr::Current());
    }
}

bool BrainCloudAuthService::IsInitialized() {
    return BrainCloudState::Get().IsInitialized;
}

EventBus<>& BrainCloudAuthService::OnLoggedIn() {
    return BrainCloudState::Get().OnLoggedIn;
}

EventBus<>& BrainCloudAuthService::OnLoggedOut() {
    return BrainCloudState::Get().OnLoggedOut;
}

EventBus<>& BrainCloudAuthService::OnUserDeleted() {
    return BrainCloudState::Get().OnUserDeleted;
}

EventBus<>& BrainCloudAuthService::OnMergedIdentity() {
    return BrainCloudState::Get().OnMergedIdentity;
}

EventBus<>& BrainCloudAuthService::OnCachedAuthTypesChanged() {
    return BrainCloudState::Get().OnCachedAuthTypesChanged;
}

EventBus<>& BrainCloudAuthService::OnServerTimeUpdated() {
    return BrainCloudState::Get().OnServerTimeUpdated;
}

bool BrainCloudAuthService::HasServerTime() {
    return BrainCloudState::Get().LastKnownServerTime.has_value();
}

Runtime::DateTime BrainCloudAuthService::InterpolatedServerTime() {
    const BrainCloudState& state = BrainCloudState::Get();
    if (!state.LastKnownServerTime) {
        BrainCloudRequest::LogError("InterpolatedServerTime: server time is not available");
        return Runtime::DateTime::MinValue();
    }
    const double secondsSince = Engine::Clock::Get().RealTime - state.LastKnownServerTimeOffset;
    return *state.LastKnownServerTime + Runtime::TimeSpan::FromSeconds(secondsSince);
}

Services::ICloudProfanity* BrainCloudAuthService::ProfanityService() {
    if (IsInitialized()) return &BrainCloudState::Client();
    BrainCloudRequest::ReportInit(
        "ProfanityService: trying to use ProfanityService before TryInitialize was called");
    return nullptr;
}

std::string BrainCloudAuthService::UniversalUserId() {
    return BrainCloudState::Get().Dependencies.UniversalUserId;
}

std::string BrainCloudAuthService::UniversalPassword() {
    return BrainCloudState::Get().Dependencies.UniversalPassword;
}

}  // namespace QL
