#pragma once

#include "libs/auth/BrainCloudAuthService.h"
#include "libs/auth/PendingAnswer.h"
#include "ql/json/IJsonSerializer.h"

namespace QL {

/// How far the device is on its way out of its profile. The disk learns of each step before the cloud does,
/// and the next start goes on from there: the program may end at any moment.
enum class LeavingStep : int32_t {
    None,
    /// The cloud may lack the newest progress.
    SigningOut,
    /// The profile is given up, and the save is still there.
    Reset,
    /// The cloud may still have the profile, and the save is still there.
    Deletion,
    /// The cloud may still have the profile.
    DeletionInCloud
};

/// What the BrainCloudAuthService remembers while the game runs. Only its own files look inside.
struct BrainCloudState {
    static BrainCloudState& Get();
    /// Throws before the initialization.
    static Services::ICloudClient& Client();
    void InitClient() const;
    static LeavingStep Leaving();
    static void SetLeaving(LeavingStep step);

    BrainCloudExternalDependencies Dependencies;
    bool IsInitialized = false;
    std::optional<Runtime::DateTime> LastKnownServerTime;
    double LastKnownServerTimeOffset = 0;  // real time
    std::vector<AuthenticationType> CachedAuthTypes;
    Runtime::OrderedMap<AuthenticationType, std::string> CachedAuthIds;
    std::string CachedProfileId;  // whose those two are
    Runtime::OrderedMap<std::string, BrainCloudAuthService::Replacement> StateDataToReplace;
    EventBus<> OnLoggedIn, OnLoggedOut, OnUserDeleted, OnMergedIdentity, OnCachedAuthTypesChanged,
        OnServerTimeUpdated;
};

/// One call to the cloud, on behalf of the operation whose name stands in its lines of the log. It waits for
/// the answer, and knows the rules by which that becomes a result.
class BrainCloudRequest {
public:
    using Result = BrainCloudAuthServiceResult;

    BrainCloudRequest(std::string methodName, Engine::CancellationToken token)
        : _methodName(std::move(methodName)), _token(std::move(token)) {}

    /// For the client's call.
    Services::ICloudClient::Done Callback() const { return _answer.Callback(); }
    Engine::Task<> Wait();

    bool Success() const { return _reply.Success; }
    bool FailedWith(int32_t reasonCode) const { return !Success() && _reply.ReasonCode == reasonCode; }
    const std::string& Body() const { return _reply.Text; }
    /// Nothing, and a line in the log, when the answer is unreadable.
    template <class T>
    std::optional<DataResponse<T>> Read(std::string_view failure = {}) const {
        try {
            const JsonValue body = ParseBody();
            DataResponse<T> response{std::nullopt, body.GetInt("status")};
            if (const JsonValue* data = body.AsDict()->Find("data"); data && !data->IsNull())
                response.data.emplace(*data);
            return response;
        } catch (const Runtime::Exception&) {
            Report(failure.empty() ? _methodName + ": failed to parse response" : std::string(failure),
                   Runtime::ExceptionPtr::Current());
            return std::nullopt;
        }
    }

    /// Success or cancellation, else nothing.
    std::optional<Result> TryGetTypicalResult() const;
    /// Any reason for a refusal is unexpected.
    Result GetTypicalResult() const;
    Result GetAuthenticateResult() const;
    Result GetAttachIdentityResult() const;
    Result GetDetachIdentityResult() const;

    // Each puts the service's name before its text.
    static void Report(const std::string& message, Runtime::ExceptionPtr cause = {});
    static void ReportInit(const std::string& message, Runtime::ExceptionPtr cause = {});
    static void LogError(const std::string& message);

private:
    JsonValue ParseBody() const;
    Result Refused(std::string_view error, Result result) const;

    const std::string _methodName;
    const Engine::CancellationToken _token;
    const PendingAnswer<Services::CloudReply> _answer;
    Services::CloudReply _reply;
};

}  // namespace QL
