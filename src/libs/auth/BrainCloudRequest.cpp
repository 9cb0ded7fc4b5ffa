#include "libs/auth/BrainCloudRequest.h"

#include "engine/files/Preferences.h"
#include "engine/objects/Console.h"
#include "ql/log/Log.h"
#include "services/Services.h"

namespace QL {

using Runtime::ExceptionPtr;
using Services::ReasonCodes;
using CloudError = BrainCloudAuthServiceErrorType;

BrainCloudState& BrainCloudState::Get() {
    return Engine::World::Get().Part<BrainCloudState>();
}

Services::ICloudClient& BrainCloudState::Client() {
    if (Get().IsInitialized) return Services::Get<Services::ICloudClient>();
    BrainCloudRequest::ReportInit(
        "BrainCloudWrapper: trying to use BrainCloudWrapper before TryInitialize was called");
    throw Runtime::NullReferenceException("There is no client of the cloud");
}

void BrainCloudState::InitClient() const {
    Services::Get<Services::ICloudClient>().Init(Dependencies.BrainCloudUrl, Dependencies.SecretKey,
                                                 Dependencies.AppId, Dependencies.ClientVersionString);
}

static constexpr const char* LeavingKey = "cloud_leaving";

LeavingStep BrainCloudState::Leaving() {
    return static_cast<LeavingStep>(Engine::Preferences::Shared().GetInt(LeavingKey));
}

void BrainCloudState::SetLeaving(LeavingStep step) {
    if (step == Leaving()) return;
    Engine::Preferences& device = Engine::Preferences::Shared();
    device.SetInt(LeavingKey, static_cast<int32_t>(step));
    Engine::Guard([&] { device.Save(); });
}

Engine::Task<> BrainCloudRequest::Wait() {
    const std::optional<Services::CloudReply> reply = co_await _answer.Wait(_token);
    _reply = reply.value_or(Services::CloudReply::Refusal(ReasonCodes::None, "The request was cancelled"));
}

JsonValue BrainCloudRequest::ParseBody() const {
    return BrainCloudState::Get().Dependencies.JsonSerializer->ToJsonObject(Body(), true);
}

std::optional<BrainCloudRequest::Result> BrainCloudRequest::TryGetTypicalResult() const {
    if (Success()) return Result::Successful();
    if (_token.IsCancelled()) return Result::Cancelled();
    return std::nullopt;
}

BrainCloudRequest::Result BrainCloudRequest::GetTypicalResult() const {
    if (const auto result = TryGetTypicalResult()) return *result;
    const std::string message =
        Runtime::Format("{0}: unexpected failure code: '{1}'", _methodName, _reply.ReasonCode);
    // A bad connection is no fault of the program.
    if (FailedWith(ReasonCodes::ClientNetworkErrorTimeout))
        LogError(message);
    else
        Report(message);
    return CloudError::UnknownInternalError;
}

BrainCloudRequest::Result BrainCloudRequest::GetAuthenticateResult() const {
    if (const auto result = TryGetTypicalResult()) return *result;
    if (FailedWith(ReasonCodes::None)) return CloudError::UnknownInternalError;
    if (FailedWith(ReasonCodes::MissingProfileError))
        return Refused("missing profile error", CloudError::MissingProfile);
    return GetTypicalResult();
}

BrainCloudRequest::Result BrainCloudRequest::GetAttachIdentityResult() const {
    if (const auto result = TryGetTypicalResult()) return *result;
    if (FailedWith(ReasonCodes::MergeProfiles)) return CloudError::MergeProfiles;
    if (FailedWith(ReasonCodes::DuplicateIdentityType))
        return Refused("duplicate identity type error", CloudError::DuplicateIdentity);
    return GetTypicalResult();
}

BrainCloudRequest::Result BrainCloudRequest::GetDetachIdentityResult() const {
    if (const auto result = TryGetTypicalResult()) return *result;
    if (FailedWith(ReasonCodes::MissingIdentityError))
        return Refused("missing identity error", CloudError::MissingIdentity);
    return GetTypicalResult();
}

BrainCloudRequest::Result BrainCloudRequest::Refused(std::string_view error, Result result) const {
    LogError(Runtime::Format("{0}: {1}", _methodName, error));
    return result;
}

void BrainCloudRequest::Report(const std::string& message, ExceptionPtr cause) {
    Log::TraceException(
        ExceptionPtr::Make<BrainCloudRequestException>("BrainCloudAuthService." + message, cause), true);
}

void BrainCloudRequest::ReportInit(const std::string& message, ExceptionPtr cause) {
    Log::TraceException(
        ExceptionPtr::Make<BrainCloudWrapperInitException>("BrainCloudAuthService." + message, cause), true);
}

void BrainCloudRequest::LogError(const std::string& message) {
    Log::TraceError(LogTag::BrainCloud, "BrainCloudAuthService." + message);
}

}  // namespace QL
