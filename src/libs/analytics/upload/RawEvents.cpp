#include "libs/analytics/upload/RawEvents.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE(RawEventRequest, "QL.Analytics.Custom.Dto.RawEventRequest") {
    type.member("Id", &RawEventRequest::Id);
    type.member("EventName", &RawEventRequest::EventName);
    type.member("Version", &RawEventRequest::Version);
    type.member("SessionId", &RawEventRequest::SessionId);
    type.member("UserId", &RawEventRequest::UserId);
    type.member("IsUserIdDirty", &RawEventRequest::IsUserIdDirty);
    type.member("UserIdRevision", &RawEventRequest::UserIdRevision);
    type.member("ClientEventTime", &RawEventRequest::ClientEventTime);
    type.member("ClientUploadTime", &RawEventRequest::ClientUploadTime);
    type.member("EventProperties", &RawEventRequest::EventProperties);
    type.member("UserProperties", &RawEventRequest::UserProperties);
}

DESCRIBE(RawEventBatchRequest, "QL.Analytics.Custom.Dto.RawEventBatchRequest") {
    type.member("AppId", &RawEventBatchRequest::AppId);
    type.member("ApiKey", &RawEventBatchRequest::ApiKey);
    type.member("Events", &RawEventBatchRequest::Events);
}

DESCRIBE(ValidationFailure, "QL.Analytics.Custom.Dto.ValidationFailure") {
    type.member("PropertyName", &ValidationFailure::PropertyName);
    type.member("ErrorMessage", &ValidationFailure::ErrorMessage);
    type.member("ErrorCode", &ValidationFailure::ErrorCode);
}

DESCRIBE(RawEventResponse, "QL.Analytics.Custom.Dto.RawEventResponse") {
    type.member("Success", &RawEventResponse::Success);
    type.member("ExceptionMessage", &RawEventResponse::ExceptionMessage);
    type.member("ValidationErrors", &RawEventResponse::ValidationErrors);
}

DESCRIBE(RawEventBatchResponse, "QL.Analytics.Custom.Dto.RawEventBatchResponse") {
    type.member("ExceptionMessage", &RawEventBatchResponse::ExceptionMessage);
    type.member("ValidationErrors", &RawEventBatchResponse::ValidationErrors);
    type.member("UserIds", &RawEventBatchResponse::UserIds);
    type.member("Results", &RawEventBatchResponse::Results);
}

}  // namespace QL
