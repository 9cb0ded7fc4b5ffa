/*
 * Reads the cloud's JSON file into a list of profiles and writes that list back. The constructor
 * parses the whole file at once, the finders hand out pointers into Profiles, and callers change
 * the profiles in place; nothing reaches the disk before Save. Reading and writing mirror each
 * other, so a new member must be added on both sides, or a load and a save drop it.
 */
#include "services/cloud/CloudFile.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "runtime/Random.h"

namespace Services {

using QL::JsonValue;

namespace {

// Turns a null from the JSON accessors into an exception, so that the readers can chain calls. The
// reference points into the parsed document and lives no longer than it does.
template <class T>
const T& Required(const T* part) {
    if (!part) throw QL::JsonException("The file holds no profiles of a cloud");
    return *part;
}

CloudEntity ReadEntity(const JsonValue& json) {
    const JsonValue::Object& members = Required(json.AsDict());
    // The test for "singleton" comes before the read, so an entity that lacks the member counts as
    // an ordinary one.
    return {json.GetStr("entityId").value_or(""), json.GetStr("entityType").value_or(""),
            json.GetInt("version"), members.Get("data"),
            members.Contains("singleton") && json.GetBool("singleton")};
}

CloudProfile ReadProfile(const std::string& id, const JsonValue& json) {
    CloudProfile profile{.Id = id, .Identities = *Required(json.GetDict("identities")).AsDict()};
    for (const JsonValue& device : Required(json.GetList("anonymousIds")))
        profile.AnonymousIds.push_back(Required(device.AsStr()));
    for (const JsonValue& entity : Required(json.GetList("entities")))
        profile.Entities.push_back(ReadEntity(entity));
    return profile;
}

JsonValue WriteProfile(const CloudProfile& profile) {
    JsonValue::List entities;
    for (const CloudEntity& entity : profile.Entities) entities.push_back(entity.ToJson());
    // The id is not among the members because Save uses it as the profile's key.
    return JsonValue::Object{
        {"identities", profile.Identities},
        {"anonymousIds", JsonValue::List(profile.AnonymousIds.begin(), profile.AnonymousIds.end())},
        {"entities", std::move(entities)}};
}

template <class T, class Condition>
T* FindFirst(std::vector<T>& items, const Condition& condition) {
    const auto found = std::find_if(items.begin(), items.end(), condition);
    return found == items.end() ? nullptr : &*found;
}

}  // namespace

JsonValue CloudEntity::ToJson() const {
    return JsonValue::Object{{"entityId", Id},
                             {"entityType", Type},
                             {"version", Version},
                             {"singleton", IsSingleton},
                             {"data", Data}};
}

CloudEntity* CloudProfile::FindEntity(const std::string& type) {
    return FindFirst(Entities, [&](const CloudEntity& entity) { return entity.Type == type; });
}

// When both have an identity of one type, the own user id stays and the other's is dropped. A
// singleton keeps its entity id but takes the other's data: versions 3 and 5 give 6, versions 7
// and 2 give 8. Other entities are appended, even if their type is already there. The other must
// be a different profile, since its lists are read while these grow.
void CloudProfile::Absorb(const CloudProfile& other) {
    AnonymousIds.insert(AnonymousIds.end(), other.AnonymousIds.begin(), other.AnonymousIds.end());
    for (const auto& [type, userId] : other.Identities) {
        if (!Identities.Contains(type)) Identities.Add(type, userId);
    }
    for (const CloudEntity& entity : other.Entities) {
        if (CloudEntity* own = entity.IsSingleton ? FindEntity(entity.Type) : nullptr) {
            own->Data = entity.Data;
            own->Version = std::max(own->Version, entity.Version) + 1;
        } else {
            Entities.push_back(entity);
        }
    }
}

CloudFile::CloudFile(std::string path) : _path(std::move(path)) {
    if (!Engine::Files::Exists(_path)) return;
    const JsonValue json = JsonValue::Parse(Engine::Files::ReadText(_path));
    for (const auto& [id, profile] : *Required(json.GetDict("profiles")).AsDict())
        Profiles.push_back(ReadProfile(id, profile));
}

void CloudFile::Save() const {
    JsonValue::Object profiles;
    for (const CloudProfile& profile : Profiles) profiles.Add(profile.Id, WriteProfile(profile));
    Engine::Files::Write(_path, JsonValue(JsonValue::Object{{"profiles", std::move(profiles)}}).ToString());
}

CloudProfile* CloudFile::Find(const std::string& profileId) {
    return FindFirst(Profiles, [&](const CloudProfile& profile) { return profile.Id == profileId; });
}

CloudProfile* CloudFile::FindByDevice(const std::string& anonymousId) {
    return FindFirst(Profiles, [&](const CloudProfile& profile) {
        return std::ranges::count(profile.AnonymousIds, anonymousId) > 0;
    });
}

CloudProfile* CloudFile::FindByIdentity(const CloudIdentity& identity) {
    return FindFirst(Profiles, [&](const CloudProfile& profile) {
        // Loading does not check the user ids, so one that is not a string throws only here, when
        // a search for its type reaches it.
        const JsonValue* userId = profile.Identities.Find(Runtime::ToText(identity.Type));
        return userId && Required(userId->AsStr()) == identity.UserId;
    });
}

CloudProfile& CloudFile::Add() {
    constexpr size_t idLength = 18;  // players read it out to the support desk
    return Profiles.emplace_back(CloudProfile{Runtime::NewGuid().substr(0, idLength)});
}

// The id comes by value because erasing moves the profiles: a reference to the Id of one of them
// could change in the middle of the search.
void CloudFile::Remove(std::string profileId) {
    std::erase_if(Profiles, [&](const CloudProfile& profile) { return profile.Id == profileId; });
}

}  // namespace Services
