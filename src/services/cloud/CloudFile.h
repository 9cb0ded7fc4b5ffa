#pragma once

#include <string>
#include <vector>

#include "ql/json/JsonValue.h"
#include "services/cloud/ICloudClient.h"

namespace Services {

struct CloudEntity {
    QL::JsonValue ToJson() const;

    std::string Id;
    std::string Type;
    int32_t Version = 0;
    QL::JsonValue Data = {};
    /// A profile has one of its type at most.
    bool IsSingleton = false;
};

struct CloudProfile {
    /// The first of that type; null when there is none.
    CloudEntity* FindEntity(const std::string& type);
    /// Takes over all that the other has. Of two singletons the other's stays, with a version that neither
    /// had: the device that asks for this holds its own, and can still compare the two.
    void Absorb(const CloudProfile& other);

    std::string Id;
    /// Of the devices that may come back without an identity.
    std::vector<std::string> AnonymousIds = {};
    /// User ids, by the names of their types.
    QL::JsonValue::Object Identities = {};
    std::vector<CloudEntity> Entities = {};
};

/// All that the stand-in's cloud knows, as one JSON file. Several games can share it, and whoever plays the
/// support desk can edit it. Reading a file that is not of this form throws.
class CloudFile {
public:
    /// A missing file is a cloud without profiles.
    explicit CloudFile(std::string path);
    void Save() const;

    // Null when there is none. Adding and removing profiles ends the life of all these pointers.
    CloudProfile* Find(const std::string& profileId);
    CloudProfile* FindByDevice(const std::string& anonymousId);
    CloudProfile* FindByIdentity(const CloudIdentity& identity);

    CloudProfile& Add();
    void Remove(std::string profileId);

    std::vector<CloudProfile> Profiles;

private:
    const std::string _path;
};

}  // namespace Services
