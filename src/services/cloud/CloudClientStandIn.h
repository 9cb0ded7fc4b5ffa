#pragma once

#include "runtime/OrderedMap.h"
#include "services/StandIn.h"
#include "services/cloud/ICloudClient.h"

namespace Services {

class CloudFile;
struct CloudProfile;

/// A cloud in a file. Its address is "file:" and a path, which counts from the data folder unless it is
/// absolute; at any other address nobody answers. It believes every token and password, and keeps none.
class CloudClientStandIn : public ICloudClient, public StandIn {
public:
    using Interface = ICloudClient;

    /// Seconds after which the client stops waiting for the server: just after the start has.
    static constexpr double Timeout = 5.1;

    /// Seconds that the server takes.
    double Delay = 0;
    /// What calls of that name get in place of the server's answer.
    Runtime::OrderedMap<std::string, CloudReply> Replies;

    void Init(const std::string& url, const std::string& secretKey, const std::string& appId,
              const std::string& version) override;
    void Reset() override;

    bool IsAuthenticated() const override { return !_profileId.empty(); }
    std::string ProfileId() const override { return _profileId; }
    std::string GetStoredProfileId() const override;
    std::string GetStoredAnonymousId() const override;
    void SetStoredProfileId(const std::string& id) override;
    void ResetStoredProfileId() override;
    void ResetStoredAnonymousId() override;

    void AuthenticateAnonymous(Done done) override;
    void Reconnect(Done done) override;
    void Authenticate(const CloudIdentity& identity, bool forceCreate, Done done) override;
    void SmartSwitchAuthenticate(const CloudIdentity& identity, bool forceCreate, Done done) override;
    void Logout(bool forgetUser, Done done) override;
    void DeleteUser(Done done) override;

    void GetIdentities(Done done) override;
    void AttachIdentity(const CloudIdentity& identity, Done done) override;
    void DetachIdentity(const CloudIdentity& identity, bool continueAnonymous, Done done) override;
    void MergeIdentity(const CloudIdentity& identity, Done done) override;

    void UpdateSingleton(const std::string& entityType, const std::string& json, const std::string& acl,
                         int32_t version, Done done) override;
    void GetSingleton(const std::string& entityType, Done done) override;
    void GetEntitiesByType(const std::string& entityType, Done done) override;
    void DeleteEntity(const std::string& entityId, int32_t version, Done done) override;

    void ProfanityCheck(const std::string& text, const std::string& languages, bool flagEmail, bool flagPhone,
                        bool flagUrls, Done done) override;

private:
    using Handler = std::function<CloudReply(CloudFile& cloud)>;

    /// The call's first word is its name.
    void Send(std::string call, Done done, Handler handler);
    Engine::Task<> GiveUp(Done done);
    CloudReply Serve(const Handler& handler, const std::string& session) const;

    /// The profile that is logged in; throws when there is none.
    CloudProfile& Own(CloudFile& cloud) const;
    CloudReply LogIn(CloudFile& cloud, CloudProfile& profile);
    CloudReply LogIn(CloudFile& cloud, const CloudIdentity& identity, bool forceCreate);
    CloudReply LogOut(bool forgetUser);

    std::string _path;
    std::string _profileId;
};

}  // namespace Services
