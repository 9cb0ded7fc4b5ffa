/*
 * Acts as both client and server of a cloud save, with a file on the device as the server's store.
 * A request gives Send a line for the log and a handler. Send chooses between a timeout, a
 * refusal, a prepared reply and Serve, which runs the handler on the file and saves it when the
 * reply is a success. LogIn sets the session, _profileId, and LogOut and Reset clear it, while the
 * stored ids live in the preferences and outlast it. Init with a "file:" address has to come
 * before the requests.
 */
#include "services/cloud/CloudClientStandIn.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"
#include "services/cloud/CloudFile.h"

namespace Services {

using Engine::Preferences;
using QL::JsonValue;
using Runtime::Format;
using Runtime::ToText;

DESCRIBE_ENUM(AuthenticationType, "Services.AuthenticationType", Unknown, Universal, Facebook, Google, Apple)

namespace {

constexpr const char* ProfileIdKey = "cloud_profile_id";
constexpr const char* AnonymousIdKey = "cloud_anonymous_id";

CloudReply Granted(JsonValue data = {}) {
    return {.Text = JsonValue(JsonValue::Object{{"data", std::move(data)}, {"status", 200}}).ToString()};
}

// For "version" and 4 the reply's text is an object whose data is {"version": 4} and whose status
// is 200.
CloudReply GrantedWith(const std::string& name, JsonValue value) {
    return Granted(JsonValue::Object{{name, std::move(value)}});
}

}  // namespace

AuthenticationType AuthenticationTypeFromString(std::string_view name) {
    using enum AuthenticationType;
    // Unknown is not tried, as it is also the result for a name that matches none of these, an
    // empty one included.
    for (const AuthenticationType type : {Universal, Facebook, Google, Apple}) {
        if (ToText(type) == name) return type;
    }
    return Unknown;
}

std::shared_ptr<ICloudClient> ICloudClient::MakeStandIn() {
    return std::make_shared<CloudClientStandIn>();
}

// The client

void CloudClientStandIn::Init(const std::string& url, const std::string&, const std::string& appId,
                              const std::string& version) {
    // "file:cloud.json" stands for cloud.json in the data folder. An address without this
    // beginning leaves _path as it was, and while that is empty, Send lets requests time out.
    constexpr std::string_view scheme = "file:";
    Record(Format("Init {0} {1}", appId, version));
    if (url.starts_with(scheme))
        _path = Engine::Files::Combine(Engine::Device::Shared().DataFolder(), url.substr(scheme.size()));
}

// Ends the session but leaves the stored ids alone, so after another Init the device can still
// find its profile.
void CloudClientStandIn::Reset() {
    Record("Reset");
    _path.clear();
    _profileId.clear();
}

std::string CloudClientStandIn::GetStoredProfileId() const {
    return Preferences::Shared().GetText(ProfileIdKey);
}

std::string CloudClientStandIn::GetStoredAnonymousId() const {
    return Preferences::Shared().GetText(AnonymousIdKey);
}

void CloudClientStandIn::SetStoredProfileId(const std::string& id) {
    Preferences::Shared().SetText(ProfileIdKey, id);
}

void CloudClientStandIn::ResetStoredProfileId() {
    Preferences::Shared().Delete(ProfileIdKey);
}

void CloudClientStandIn::ResetStoredAnonymousId() {
    Preferences::Shared().Delete(AnonymousIdKey);
}

void CloudClientStandIn::Send(std::string call, Done done, Handler handler) {
    // Prepared replies are looked up by the first word, so "Authenticate Facebook" finds the one
    // for "Authenticate"; a call without a space is taken whole. This has to happen before the
    // call is moved into the log.
    const std::string name = call.substr(0, call.find(' '));
    Record(std::move(call));
    // The order of the checks matters: a timeout goes before a refusal, and a refusal before a
    // prepared reply. Hanging is dealt with here because Answer would drop the callback, while a
    // client still hears of its timeout.
    if (Manner == Services::Manner::Hangs || Delay >= Timeout || _path.empty())
        GiveUp(std::move(done)).Forget();
    else if (Fails())
        Answer(std::bind(done, CloudReply::Refusal(ReasonCodes::None, "The service is unavailable")), Delay);
    else if (const CloudReply* reply = Replies.Find(name))
        Answer(std::bind(done, *reply), Delay);
    else
        Answer([this, done, handler, session = _profileId] { done(Serve(handler, session)); }, Delay);
}

// The handler is not run, so a request that times out changes nothing in the file.
Engine::Task<> CloudClientStandIn::GiveUp(Done done) {
    co_await Engine::RealSeconds(Timeout);
    done(CloudReply::Refusal(ReasonCodes::ClientNetworkErrorTimeout, "The request timed out"));
}

// The server

CloudReply CloudClientStandIn::Serve(const Handler& handler, const std::string& session) const {
    // The session is the one from when the request was sent. If the player has logged out or
    // switched profiles since, the request is refused and does not touch the wrong profile. An
    // empty one passes, because a first login is sent without a session.
    if (!session.empty() && session != _profileId)
        return CloudReply::Refusal(ReasonCodes::None, "The session has ended");
    try {
        CloudFile cloud(_path);
        CloudReply reply = handler(cloud);
        // Handlers may change the cloud and then refuse, as their changes are dropped unless they
        // are saved here. This covers the file alone: what a handler does to _profileId or to the
        // preferences stays done.
        if (reply.Success) cloud.Save();
        return reply;
    } catch (const Runtime::Exception& error) {
        return CloudReply::Refusal(ReasonCodes::None, error.Message());
    }
}

CloudProfile& CloudClientStandIn::Own(CloudFile& cloud) const {
    CloudProfile* profile = cloud.Find(_profileId);
    // The throw ends the handler and Serve makes a refusal of it, so handlers can use the result
    // without a check.
    if (!profile) throw Runtime::InvalidOperationException("There is no session");
    return *profile;
}

CloudReply CloudClientStandIn::LogIn(CloudFile& cloud, CloudProfile& profile) {
    // The device gets its anonymous id at its first login of any kind and keeps it until that id
    // is reset.
    if (GetStoredAnonymousId().empty()) Preferences::Shared().SetText(AnonymousIdKey, Runtime::NewGuid());
    const std::string device = GetStoredAnonymousId();
    // A device belongs to one profile at a time, so it leaves the former one before it joins this
    // one. When both are the same profile, this also keeps the id from being listed twice.
    if (CloudProfile* former = cloud.FindByDevice(device)) std::erase(former->AnonymousIds, device);
    profile.AnonymousIds.push_back(device);
    SetStoredProfileId(_profileId = profile.Id);
    return Granted(JsonValue::Object{{"profileId", profile.Id},
                                     {"server_time", Engine::Clock::Get().UtcNow.ToUnixMilliseconds()}});
}

CloudReply CloudClientStandIn::LogIn(CloudFile& cloud, const CloudIdentity& identity, bool forceCreate) {
    // A known identity leads to its owner whatever forceCreate says; the flag matters only for one
    // that nobody has.
    if (CloudProfile* owner = cloud.FindByIdentity(identity)) return LogIn(cloud, *owner);
    if (!forceCreate) return CloudReply::Refusal(ReasonCodes::MissingProfileError);
    CloudProfile& profile = cloud.Add();
    profile.Identities.Add(ToText(identity.Type), identity.UserId);
    return LogIn(cloud, profile);
}

// Without forgetUser the stored ids remain, and an anonymous login leads back to the same profile.
CloudReply CloudClientStandIn::LogOut(bool forgetUser) {
    _profileId.clear();
    if (forgetUser) {
        ResetStoredProfileId();
        ResetStoredAnonymousId();
    }
    return Granted();
}

void CloudClientStandIn::AuthenticateAnonymous(Done done) {
    Send("AuthenticateAnonymous", done, [this](CloudFile& cloud) {
        if (CloudProfile* known = cloud.FindByDevice(GetStoredAnonymousId())) return LogIn(cloud, *known);
        // The device is unknown here, yet it remembers a profile. A new profile would silently
        // replace that one, so the caller has to decide; only a device with no stored profile id
        // gets a new profile.
        if (!GetStoredProfileId().empty()) return CloudReply::Refusal(ReasonCodes::SwitchingProfiles);
        return LogIn(cloud, cloud.Add());
    });
}

// Unlike AuthenticateAnonymous, this does not create a profile for an unknown device.
void CloudClientStandIn::Reconnect(Done done) {
    Send("Reconnect", done, [this](CloudFile& cloud) {
        CloudProfile* known = cloud.FindByDevice(GetStoredAnonymousId());
        return known ? LogIn(cloud, *known) : CloudReply::Refusal(ReasonCodes::MissingProfileError);
    });
}

void CloudClientStandIn::Authenticate(const CloudIdentity& identity, bool forceCreate, Done done) {
    // The identity is captured by value, because the handler runs in a later frame, when the
    // caller's object may be gone.
    Send(Format("Authenticate {0}", identity.Type), done,
         [=, this](CloudFile& cloud) { return LogIn(cloud, identity, forceCreate); });
}

void CloudClientStandIn::SmartSwitchAuthenticate(const CloudIdentity& identity, bool forceCreate, Done done) {
    Send(Format("SmartSwitchAuthenticate {0}", identity.Type), done, [=, this](CloudFile& cloud) {
        // A profile without identities is given up on the switch. If LogIn then refuses because
        // nobody has the new identity, Serve does not save, and the old profile is still there.
        if (Own(cloud).Identities.IsEmpty()) cloud.Remove(_profileId);
        return LogIn(cloud, identity, forceCreate);
    });
}

void CloudClientStandIn::Logout(bool forgetUser, Done done) {
    Send("Logout", done, [=, this](CloudFile&) { return LogOut(forgetUser); });
}

void CloudClientStandIn::DeleteUser(Done done) {
    Send("DeleteUser", done, [this](CloudFile& cloud) {
        if (!cloud.Find(_profileId)) return CloudReply::Refusal(ReasonCodes::MissingProfileError);
        cloud.Remove(_profileId);
        // The profile is removed first, as this clears the id it is found by. The stored ids go
        // too, or the next anonymous login would be refused as a switch of profiles.
        return LogOut(true);
    });
}

void CloudClientStandIn::GetIdentities(Done done) {
    Send("GetIdentities", done,
         [this](CloudFile& cloud) { return GrantedWith("identities", Own(cloud).Identities); });
}

void CloudClientStandIn::AttachIdentity(const CloudIdentity& identity, Done done) {
    Send(Format("AttachIdentity {0}", identity.Type), done, [=, this](CloudFile& cloud) {
        JsonValue::Object& identities = Own(cloud).Identities;
        // A profile holds one identity of each type. This is checked first, so attaching the same
        // identity again is reported as a duplicate and not as a case for merging.
        if (identities.Contains(ToText(identity.Type)))
            return CloudReply::Refusal(ReasonCodes::DuplicateIdentityType);
        // The profile has no identity of this type, so an owner found here is another profile.
        // MergeIdentity is the call that joins the two.
        if (cloud.FindByIdentity(identity)) return CloudReply::Refusal(ReasonCodes::MergeProfiles);
        identities.Add(ToText(identity.Type), identity.UserId);
        return Granted();
    });
}

void CloudClientStandIn::DetachIdentity(const CloudIdentity& identity, bool continueAnonymous, Done done) {
    Send(Format("DetachIdentity {0}", identity.Type), done, [=, this](CloudFile& cloud) {
        JsonValue::Object& identities = Own(cloud).Identities;
        // The type alone decides what is removed; the user id is not compared.
        if (!identities.Remove(ToText(identity.Type)))
            return CloudReply::Refusal(ReasonCodes::MissingIdentityError);
        // The identity is already gone from the profile in memory, but the refusal keeps that from
        // being saved.
        if (identities.IsEmpty() && !continueAnonymous)
            return CloudReply::Refusal(ReasonCodes::None, "The profile would become anonymous");
        return Granted();
    });
}

void CloudClientStandIn::MergeIdentity(const CloudIdentity& identity, Done done) {
    Send(Format("MergeIdentity {0}", identity.Type), done, [=, this](CloudFile& cloud) {
        const CloudProfile* other = cloud.FindByIdentity(identity);
        if (!other) return CloudReply::Refusal(ReasonCodes::MissingProfileError);
        // When the identity is already the player's own there is nothing to merge, and without
        // this check the profile would absorb itself and then be removed.
        if (other->Id != _profileId) {
            Own(cloud).Absorb(*other);
            cloud.Remove(other->Id);
        }
        return GrantedWith("profileId", _profileId);
    });
}

void CloudClientStandIn::UpdateSingleton(const std::string& entityType, const std::string& json,
                                         const std::string&, int32_t version, Done done) {
    Send(Format("UpdateSingleton {0} {1}", entityType, version), done, [=, this](CloudFile& cloud) {
        CloudProfile& profile = Own(cloud);
        CloudEntity* entity = profile.FindEntity(entityType);
        // The client must name the version it last saw. If 3 is stored, an update with 3 makes it
        // 4, and another device that still sends 3 is refused and so cannot overwrite the newer
        // data. For an entity that does not exist yet the version is ignored.
        if (entity && entity->Version != version)
            return CloudReply::Refusal(ReasonCodes::EntityVersionMismatch);
        if (!entity) {
            entity = &profile.Entities.emplace_back(
                CloudEntity{.Id = Runtime::NewGuid(), .Type = entityType, .IsSingleton = true});
        }
        entity->Data = JsonValue::Parse(json);
        return GrantedWith("version", ++entity->Version);
    });
}

void CloudClientStandIn::GetSingleton(const std::string& entityType, Done done) {
    Send("GetSingleton " + entityType, done, [=, this](CloudFile& cloud) {
        const CloudEntity* entity = Own(cloud).FindEntity(entityType);
        // A missing entity is no failure: the reply is a success without an entity in it.
        return entity ? Granted(entity->ToJson()) : Granted();
    });
}

void CloudClientStandIn::GetEntitiesByType(const std::string& entityType, Done done) {
    Send("GetEntitiesByType " + entityType, done, [=, this](CloudFile& cloud) {
        JsonValue::List entities;
        for (const CloudEntity& entity : Own(cloud).Entities) {
            if (entity.Type == entityType) entities.push_back(entity.ToJson());
        }
        return GrantedWith("entities", std::move(entities));
    });
}

void CloudClientStandIn::DeleteEntity(const std::string& entityId, int32_t version, Done done) {
    Send(Format("DeleteEntity {0} {1}", entityId, version), done, [=, this](CloudFile& cloud) {
        std::vector<CloudEntity>& entities = Own(cloud).Entities;
        const auto entity = std::ranges::find(entities, entityId, &CloudEntity::Id);
        // Deleting what is already gone succeeds, so a client can repeat the request.
        if (entity == entities.end()) return Granted();
        // A version of -1 deletes the entity whatever its version is.
        if (version != -1 && version != entity->Version)
            return CloudReply::Refusal(ReasonCodes::EntityVersionMismatch);
        entities.erase(entity);
        return Granted();
    });
}

void CloudClientStandIn::ProfanityCheck(const std::string& text, const std::string& languages, bool flagEmail,
                                        bool flagPhone, bool flagUrls, Done done) {
    Send("ProfanityCheck " + languages, done, [=](CloudFile&) {
        const std::string lower = Runtime::ToLower(text);
        JsonValue::List found;
        const auto lookFor = [&](const char* word) {
            if (lower.find(word) != std::string::npos) found.emplace_back(word);
        };
        for (const char* word : {"fuck", "shit", "bitch"}) lookFor(word);
        if (flagEmail) lookFor("@");
        if (flagUrls) lookFor("://");
        if (flagUrls) lookFor("www.");
        // Digits are counted over the whole text, whatever stands between them, so "12 345 67" has
        // the seven it takes. The list then gets the whole text, as no single number is picked
        // out.
        if (flagPhone && std::ranges::count_if(text, [](char c) { return c >= '0' && c <= '9'; }) >= 7)
            found.emplace_back(text);
        return Granted(JsonValue::Object{{"foundCount", found.size()}, {"foundList", found}});
    });
}

}  // namespace Services
