#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Services {

/// The kinds of identity that a profile can have, one of each at most.
enum class AuthenticationType : int32_t { Unknown, Universal, Facebook, Google, Apple };
/// Unknown for a name that is none of them.
AuthenticationType AuthenticationTypeFromString(std::string_view name);

/// Who a provider says that the player is. The token never belongs into a log.
struct CloudIdentity {
    AuthenticationType Type = AuthenticationType::Unknown;
    std::string UserId = {};
    std::string Token = {};
};

/// Why the cloud refuses a call.
struct ReasonCodes {
    static constexpr int32_t None = -1;
    static constexpr int32_t MissingIdentityError = 40206;
    static constexpr int32_t SwitchingProfiles = 40207;
    static constexpr int32_t MissingProfileError = 40208;
    static constexpr int32_t DuplicateIdentityType = 40211;
    static constexpr int32_t MergeProfiles = 40212;
    static constexpr int32_t EntityVersionMismatch = 40344;
    static constexpr int32_t ClientNetworkErrorTimeout = 90001;
};

struct CloudReply {
    static CloudReply Refusal(int32_t reasonCode, std::string error = {}) {
        return {false, reasonCode, std::move(error)};
    }

    bool Success = true;
    int32_t ReasonCode = 0;
    /// {"data": ..., "status": 200}, or else what went wrong.
    std::string Text = {};
};

/// The part of the cloud that looks for bad words. It answers with "foundCount" and "foundList".
class ICloudProfanity {
public:
    using Done = std::function<void(CloudReply)>;
    virtual ~ICloudProfanity() = default;

    /// `languages` are codes, parted by commas.
    virtual void ProfanityCheck(const std::string& text, const std::string& languages, bool flagEmail,
                                bool flagPhone, bool flagUrls, Done done) = 0;
};

/// The client of the cloud that keeps the players' profiles. A profile has identities, by which other devices
/// find it, and entities: pieces of JSON with a version that every change raises. The client remembers the
/// ids of its last login from run to run, and gives up by itself on a server that does not answer.
class ICloudClient : public ICloudProfanity {
public:
    /// An entity's access list that lets no other player in.
    static constexpr const char* AclNone = R"({"other":0})";

    static std::shared_ptr<ICloudClient> MakeStandIn();

    virtual void Init(const std::string& url, const std::string& secretKey, const std::string& appId,
                      const std::string& version) = 0;
    /// Forgets the session, and what Init was told.
    virtual void Reset() = 0;

    virtual bool IsAuthenticated() const = 0;
    virtual std::string ProfileId() const = 0;
    virtual std::string GetStoredProfileId() const = 0;
    virtual std::string GetStoredAnonymousId() const = 0;
    virtual void SetStoredProfileId(const std::string& id) = 0;
    virtual void ResetStoredProfileId() = 0;
    virtual void ResetStoredAnonymousId() = 0;

    // Logins answer with "profileId" and "server_time".
    virtual void AuthenticateAnonymous(Done done) = 0;
    virtual void Reconnect(Done done) = 0;
    virtual void Authenticate(const CloudIdentity& identity, bool forceCreate, Done done) = 0;
    /// Leaves the present profile, which is deleted when it has no identity, for that of the identity.
    virtual void SmartSwitchAuthenticate(const CloudIdentity& identity, bool forceCreate, Done done) = 0;
    virtual void Logout(bool forgetUser, Done done) = 0;
    virtual void DeleteUser(Done done) = 0;

    virtual void GetIdentities(Done done) = 0;
    virtual void AttachIdentity(const CloudIdentity& identity, Done done) = 0;
    /// The last one goes only with `continueAnonymous`.
    virtual void DetachIdentity(const CloudIdentity& identity, bool continueAnonymous, Done done) = 0;
    /// The identity's profile becomes part of the present one.
    virtual void MergeIdentity(const CloudIdentity& identity, Done done) = 0;

    /// Makes the profile's one entity of that type, or changes it when it still has that version.
    virtual void UpdateSingleton(const std::string& entityType, const std::string& json,
                                 const std::string& acl, int32_t version, Done done) = 0;
    virtual void GetSingleton(const std::string& entityType, Done done) = 0;
    virtual void GetEntitiesByType(const std::string& entityType, Done done) = 0;
    /// Version -1 stands for any.
    virtual void DeleteEntity(const std::string& entityId, int32_t version, Done done) = 0;
};

}  // namespace Services
