#include "libs/auth/BrainCloudResults.h"

#include "libs/auth/RemoteState.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace QL {

DESCRIBE_ENUM(BrainCloudAuthServiceErrorType, "QL.Auth.BrainCloud.BrainCloudAuthServiceErrorType", None,
              Cancelled, UnknownInternalError, NotAuthenticated, AlreadyAuthenticated, EntityVersionMismatch,
              NoEntity, MissingProfile, DuplicateIdentity, MergeProfiles, MissingIdentity,
              NoStoredCredentials)
DESCRIBE_ENUM(StateCompareResult, "QL.Auth.BrainCloud.StateCompareResult", Unspecified, Local, Remote)
DESCRIBE_ENUM(CheckRemoteStateResultType, "QL.Auth.BrainCloud.CheckRemoteStateResultType", Success, Cancelled,
              NotAuthenticated, NeedReplaceState, RemoteStateEntityVersionHigherButLocalStateIsPreferred,
              RemoteStateClientVersionHigher, Fail)

namespace {

JsonValue MemberOf(const JsonValue& json, const std::string& key) {
    if (!json.AsDict()) throw JsonException("The cloud's answer has no object where '" + key + "' belongs");
    return json.AsDict()->Get(key);
}

std::string TextOf(const JsonValue& json, const std::string& key) {
    const JsonValue member = MemberOf(json, key);
    return member.AsStr() ? *member.AsStr() : "";
}

int64_t NumberOf(const JsonValue& json, const std::string& key) {
    return MemberOf(json, key).IsNull() ? 0 : json.GetLong(key);
}

}  // namespace

GetSingletonData::GetSingletonData(const JsonValue& json)
    : entityId(TextOf(json, "entityId")),
      version(static_cast<int32_t>(NumberOf(json, "version"))),
      data(MemberOf(json, "data")) {}

std::string GetSingletonData::ToString() const {
    return Runtime::Format("entityId: {0}, version: {1}, data: {2}", entityId, version, data);
}

GetEntitiesEntityData::GetEntitiesEntityData(const JsonValue& json)
    : GetSingletonData(json), entityType(TextOf(json, "entityType")) {}

std::string GetEntitiesEntityData::ToString() const {
    return Runtime::Format("entityId: {0}, entityType: {1}, version: {2}, data: {3}", entityId, entityType,
                           version, data);
}

GetEntitiesData::GetEntitiesData(const JsonValue& json) {
    const JsonValue listed = MemberOf(json, "entities");
    if (!listed.AsList()) return;
    entities.emplace();
    for (const JsonValue& entity : *listed.AsList()) entities->emplace_back(entity);
}

std::string GetEntitiesData::ToString() const {
    if (!entities) return "entities: null";
    std::vector<std::string> texts;
    for (const GetEntitiesEntityData& entity : *entities) texts.push_back(entity.ToString());
    return "entities: " + Runtime::Join(", ", texts);
}

UpdateSingletonData::UpdateSingletonData(const JsonValue& json)
    : version(static_cast<int32_t>(NumberOf(json, "version"))) {}

ServerTime::ServerTime(const JsonValue& json) : server_time(NumberOf(json, "server_time")) {
    if (server_time <= 0) throw JsonException("The cloud's answer has no 'server_time'");
}

GetIdentitiesData::GetIdentitiesData(const JsonValue& json) {
    const JsonValue listed = MemberOf(json, "identities");
    if (!listed.AsDict()) throw JsonException("The cloud's answer has no 'identities'");
    for (const auto& [type, userId] : *listed.AsDict()) identities.Add(type, TextOf(listed, type));
}

MergeIdentityData::MergeIdentityData(const JsonValue& json) : profileId(TextOf(json, "profileId")) {}

}  // namespace QL
