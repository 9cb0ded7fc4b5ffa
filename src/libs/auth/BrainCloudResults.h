#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "ql/json/JsonValue.h"

namespace QL {

enum class BrainCloudAuthServiceErrorType : int32_t {
    None,
    Cancelled,
    UnknownInternalError,
    NotAuthenticated,
    AlreadyAuthenticated,
    EntityVersionMismatch,
    NoEntity,
    /// The identity has no profile.
    MissingProfile,
    /// The profile has an identity of that type already.
    DuplicateIdentity,
    /// The identity belongs to another profile.
    MergeProfiles,
    MissingIdentity,
    NoStoredCredentials
};

struct BrainCloudAuthServiceResult {
    BrainCloudAuthServiceResult(BrainCloudAuthServiceErrorType errorType) : ErrorType(errorType) {}
    static BrainCloudAuthServiceResult Successful() { return BrainCloudAuthServiceErrorType::None; }
    static BrainCloudAuthServiceResult Cancelled() { return BrainCloudAuthServiceErrorType::Cancelled; }

    bool IsSuccess() const { return ErrorType == BrainCloudAuthServiceErrorType::None; }

    BrainCloudAuthServiceErrorType ErrorType;
};

// Made to be logged.
struct BrainCloudWrapperInitException : Runtime::Exception {
    using Exception::Exception;
};
struct BrainCloudRequestException : Runtime::Exception {
    using Exception::Exception;
};

// What the cloud answers, under its own names. A member that an answer lacks is empty, or 0. An entity's data
// stays JSON: its owner reads it, so that one that is broken or too new spoils no other.

/// The envelope of every answer.
template <class T>
struct DataResponse {
    std::string ToString() const { return Runtime::Format("data: {{ {0} }}, status: {1}", data, status); }

    std::optional<T> data;
    int32_t status = 0;
};

struct GetSingletonData {
    explicit GetSingletonData(const JsonValue& json);
    std::string ToString() const;

    std::string entityId;
    int32_t version;
    JsonValue data;
};

struct GetEntitiesEntityData : GetSingletonData {
    explicit GetEntitiesEntityData(const JsonValue& json);
    std::string ToString() const;

    std::string entityType;
};

struct GetEntitiesData {
    explicit GetEntitiesData(const JsonValue& json);
    std::string ToString() const;

    std::optional<std::vector<GetEntitiesEntityData>> entities;
};

struct UpdateSingletonData {
    explicit UpdateSingletonData(const JsonValue& json);
    std::string ToString() const { return Runtime::Format("version: {0}", version); }

    int32_t version;
};

struct DeleteEntityData {
    explicit DeleteEntityData(const JsonValue&) {}
};

struct ServerTime {
    /// Throws without a time: the game would otherwise live in 1970.
    explicit ServerTime(const JsonValue& json);
    std::string ToString() const { return Runtime::Format("server_time: {0}", server_time); }

    /// Milliseconds since 1970.
    int64_t server_time;
};

struct GetIdentitiesData {
    explicit GetIdentitiesData(const JsonValue& json);

    /// User ids, by the names of their types.
    Runtime::OrderedMap<std::string, std::string> identities;
};

struct MergeIdentityData {
    explicit MergeIdentityData(const JsonValue& json);

    std::string profileId;
};

}  // namespace QL
