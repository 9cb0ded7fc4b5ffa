#pragma once

#include <functional>
#include <utility>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "libs/auth/BrainCloudResults.h"
#include "libs/auth/RemoteState.h"
#include "ql/core/EventBus.h"
#include "runtime/DateTime.h"
#include "services/cloud/ICloudClient.h"

namespace QL {

class IJsonSerializer;
using Services::AuthenticationType;

/// What the cloud's service must be told by the game.
struct BrainCloudExternalDependencies {
    bool IsValid() const;

    std::string SecretKey = {};
    std::string AppId = {};
    std::string ClientVersionString = {};
    int32_t ClientUniqueVersion = 0;
    /// The version that the next upload of an entity would carry. May be empty.
    std::function<int32_t(const std::string& entityType)> NextEntityVersionGetter = {};
    std::shared_ptr<const IStateDataComparator> StateDataComparator = nullptr;
    const IJsonSerializer* JsonSerializer = nullptr;
    std::string BrainCloudUrl = {};
    /// Makes a save of an entity's data, or throws.
    std::function<std::shared_ptr<const IRemoteState>(const JsonValue& data)> RemoteStateReader = {};
    // The account that testers share.
    std::string UniversalUserId = {};
    std::string UniversalPassword = {};
};

/// The one way to the cloud: logins, the identities of the profile that is logged in, and its entities, of
/// which the player's save is one. What the cloud refuses, or answers unreadably, comes back as a result and
/// not as an exception. Cancelling ends the wait for an answer; the request is sent all the same.
///
/// It never touches the device's save. When that must be reset or replaced, it says so until somebody has.
class BrainCloudAuthService {
public:
    using Token = Engine::CancellationToken;
    using Result = BrainCloudAuthServiceResult;
    using Operation = Engine::Task<Result>;
    template <class T>
    using OperationWith = Engine::Task<std::pair<Result, T>>;
    struct Replacement {
        std::shared_ptr<const IRemoteState> RemoteState;
        int32_t EntityVersion = -1;
    };

    /// The entity that holds the save.
    static constexpr const char* MainEntityType = "Main";

    /// The first call that succeeds counts. Before it, whatever would send a request throws.
    static void TryInitialize(BrainCloudExternalDependencies externalDependencies);
    static bool IsInitialized();

    static EventBus<>& OnLoggedIn();
    static EventBus<>& OnLoggedOut();
    static EventBus<>& OnUserDeleted();
    static EventBus<>& OnMergedIdentity();
    static EventBus<>& OnCachedAuthTypesChanged();
    static EventBus<>& OnServerTimeUpdated();

    /// From the first login on.
    static bool HasServerTime();
    static Runtime::DateTime InterpolatedServerTime();
    /// Null before the initialization.
    static Services::ICloudProfanity* ProfanityService();
    static std::string UniversalUserId();
    static std::string UniversalPassword();

    // Logins

    static bool IsAuthenticated();
    /// Empty without a login.
    static std::string ProfileId();
    static bool CanReconnect();
    static Operation AuthenticateAnonymous(Token token = {});
    static Operation Reconnect(Token token = {});

    // Leaving the profile. What was decided stays decided, also when the program ends, and nobody can cancel
    // it.

    /// The player wants to sign out, and the save must reach the cloud before the Logout. Taking that back
    /// leaves a deletion alone.
    static bool IsSigningOut();
    static void SetSigningOut(bool isSigningOut);
    /// The device leaves the profile even when the cloud does not hear of it.
    static Operation Logout();
    /// Until the cloud has deleted the profile, that counts as no login, and there is no other.
    static void BeginDeletion();
    static bool IsDeletionOpen();
    /// When the cloud refuses, all stays as it was. When it does not answer, NeedResetState holds all the
    /// same.
    static Operation DeleteUser();
    /// Deletes the profile for which that has begun, if any.
    static Operation FinishDeletion(Token token = {});
    /// The profile is being left, and the device's save should go with it.
    static bool NeedResetState();
    static void ResetNeedResetState();

    // Identities

    /// Fills the cache, which nothing else does but a merge. It also gives the answer's text.
    static OperationWith<std::string> GetIdentities(Token token = {});
    static const std::vector<AuthenticationType>& CachedAuthTypes();
    static const Runtime::OrderedMap<AuthenticationType, std::string>& CachedAuthIds();
    static void ResetCachedAuthTypes();
    /// There is a login, but the cloud has not told its identities: the cache may be wrong.
    static bool AreIdentitiesUnknown();
    static bool IsLinked(AuthenticationType type) { return CachedAuthIds().Contains(type); }
    /// Logged in, and not merely anonymously.
    static bool HasIdentity() { return IsAuthenticated() && !CachedAuthTypes().empty(); }

    static Operation AuthenticateFacebook(const std::string& fbUserId, const std::string& fbAuthToken,
                                          Token token) {
        return Authenticate({AuthenticationType::Facebook, fbUserId, fbAuthToken}, true, token);
    }
    static Operation AttachFacebookIdentity(const std::string& fbUserId, const std::string& fbAuthToken,
                                            Token token) {
        return AttachIdentity({AuthenticationType::Facebook, fbUserId, fbAuthToken}, token);
    }
    static Operation DetachFacebookIdentity(const std::string& fbUserId, bool continueAnonymous,
                                            Token token) {
        return DetachIdentity({AuthenticationType::Facebook, fbUserId}, continueAnonymous, token);
    }
    static Operation SmartSwitchAuthenticateFacebook(const std::string& fbUserId,
                                                     const std::string& fbAuthToken, Token token) {
        return SmartSwitchAuthenticate({AuthenticationType::Facebook, fbUserId, fbAuthToken}, token);
    }
    static Operation MergeFacebookIdentity(const std::string& fbUserId, const std::string& fbAuthToken,
                                           Token token) {
        return MergeIdentity({AuthenticationType::Facebook, fbUserId, fbAuthToken}, token);
    }

    static Operation AuthenticateGoogle(const std::string& userId, const std::string& authToken,
                                        bool createIfNotExist, Token token) {
        return Authenticate({AuthenticationType::Google, userId, authToken}, createIfNotExist, token);
    }
    static Operation AttachGoogleIdentity(const std::string& userId, const std::string& authToken,
                                          Token token) {
        return AttachIdentity({AuthenticationType::Google, userId, authToken}, token);
    }
    static Operation DetachGoogleIdentity(const std::string& userId, bool continueAnonymous, Token token) {
        return DetachIdentity({AuthenticationType::Google, userId}, continueAnonymous, token);
    }
    static Operation SmartSwitchAuthenticateGoogle(const std::string& userId, const std::string& authToken,
                                                   Token token) {
        return SmartSwitchAuthenticate({AuthenticationType::Google, userId, authToken}, token);
    }
    static Operation MergeGoogleIdentity(const std::string& userId, const std::string& authToken,
                                         Token token) {
        return MergeIdentity({AuthenticationType::Google, userId, authToken}, token);
    }

    static Operation AuthenticateApple(const std::string& appleUserId, const std::string& identityToken,
                                       Token token) {
        return Authenticate({AuthenticationType::Apple, appleUserId, identityToken}, true, token);
    }
    static Operation AttachAppleIdentity(const std::string& appleUserId, const std::string& identityToken,
                                         Token token) {
        return AttachIdentity({AuthenticationType::Apple, appleUserId, identityToken}, token);
    }
    static Operation DetachAppleIdentity(const std::string& appleUserId, bool continueAnonymous,
                                         Token token) {
        return DetachIdentity({AuthenticationType::Apple, appleUserId}, continueAnonymous, token);
    }
    static Operation SmartSwitchAuthenticateApple(const std::string& appleUserId,
                                                  const std::string& identityToken, Token token) {
        return SmartSwitchAuthenticate({AuthenticationType::Apple, appleUserId, identityToken}, token);
    }
    static Operation MergeAppleIdentity(const std::string& appleUserId, const std::string& identityToken,
                                        Token token) {
        return MergeIdentity({AuthenticationType::Apple, appleUserId, identityToken}, token);
    }

    static Operation AuthenticateUniversal(const std::string& username, const std::string& password,
                                           Token token) {
        return Authenticate({AuthenticationType::Universal, username, password}, true, token);
    }
    static Operation AttachUniversalIdentity(const std::string& username, const std::string& password,
                                             Token token) {
        return AttachIdentity({AuthenticationType::Universal, username, password}, token);
    }
    static Operation DetachUniversalIdentity(const std::string& username, bool continueAnonymous,
                                             Token token) {
        return DetachIdentity({AuthenticationType::Universal, username}, continueAnonymous, token);
    }
    static Operation SmartSwitchAuthenticateUniversal(const std::string& username,
                                                      const std::string& password, Token token) {
        return SmartSwitchAuthenticate({AuthenticationType::Universal, username, password}, token);
    }
    static Operation MergeUniversalIdentity(const std::string& username, const std::string& password,
                                            Token token) {
        return MergeIdentity({AuthenticationType::Universal, username, password}, token);
    }

    // Entities

    /// Refused when the cloud's entity has another version. Gives the new one, or else INT32_MIN.
    static OperationWith<int32_t> UploadState(std::string entityType, std::string jsonEntityData,
                                              int32_t entityVersion, Token token = {});
    static OperationWith<std::optional<GetSingletonData>> GetEntity(std::string entityType, Token token = {});
    static OperationWith<std::optional<GetEntitiesData>> GetEntitiesByType(std::string entityType,
                                                                           Token token = {});
    static Operation DeleteEntity(std::string entityId, int32_t version, Token token = {});
    static Operation DeleteEntity(std::string entityId, Token token = {}) {
        return DeleteEntity(std::move(entityId), -1, token);
    }

    /// Compares the cloud's save with the device's.
    static Engine::Task<CheckRemoteStateResult> CheckRemoteState(std::string entityType, Token token = {});
    /// The saves that the latest check found better than the device's, by their entity types.
    static const Runtime::OrderedMap<std::string, Replacement>& StateDataToReplace();
    static void ResetStateDataToReplace(const std::string& entityType);

private:
    static Operation Authenticate(Services::CloudIdentity identity, bool forceCreate, Token token);
    static Operation AttachIdentity(Services::CloudIdentity identity, Token token);
    static Operation DetachIdentity(Services::CloudIdentity identity, bool continueAnonymous, Token token);
    static Operation SmartSwitchAuthenticate(Services::CloudIdentity identity, Token token);
    static Operation MergeIdentity(Services::CloudIdentity identity, Token token);
};

}  // namespace QL
