#pragma once

#include <vector>

#include "libs/analytics/client/AnalyticsState.h"

/// A batch of events and its answer, as they travel.
namespace QL {

struct RawEventRequest {
    std::string Id;
    std::string EventName;
    int32_t Version = 1;
    std::string SessionId;
    std::optional<std::string> UserId;
    // These two as they are at the upload.
    bool IsUserIdDirty = false;
    int32_t UserIdRevision = 0;
    AnalyticsTime ClientEventTime;
    AnalyticsTime ClientUploadTime;
    TextMap EventProperties;
    TextMap UserProperties;
};

struct RawEventBatchRequest {
    std::string AppId;
    std::string ApiKey;
    std::vector<RawEventRequest> Events = {};
};

struct ValidationFailure {
    std::string PropertyName;
    std::string ErrorMessage;
    std::string ErrorCode;
};

struct RawEventResponse {
    bool Success = false;
    std::string ExceptionMessage;
    std::vector<ValidationFailure> ValidationErrors;
};

struct RawEventBatchResponse {
    std::string ExceptionMessage;
    std::vector<ValidationFailure> ValidationErrors;
    /// The user ids that the server assigns, by session.
    TextMap UserIds;
    /// By event.
    std::optional<Runtime::OrderedMap<std::string, RawEventResponse>> Results;
};

}  // namespace QL
