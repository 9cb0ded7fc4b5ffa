#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "libs/analytics/IAnalyticsEvent.h"
#include "runtime/DateTime.h"

/// What the analytics client remembers. Ids are GUIDs as lower-case text.
namespace QL {

class IJsonSerializer;

inline constexpr const char* EmptyGuid = "00000000-0000-0000-0000-000000000000";
/// Nothing for a text that is no GUID with hyphens.
std::optional<std::string> ParseGuid(std::string_view text);

/// The dialect of the client's files and of its server.
const IJsonSerializer& AnalyticsJson();

/// A moment in UTC, written with its offset: "2024-02-17T09:30:00.25+00:00".
struct AnalyticsTime {
    static AnalyticsTime Now();
    static std::optional<AnalyticsTime> Parse(std::string_view text);
    std::string ToString() const;

    Runtime::DateTime Utc;
};

/// Outlives the program, and the player's progress too.
struct CustomAnalyticsPersistentState {
    Runtime::DateTime FirstSeen;
    /// The client makes one up; the server may assign another.
    std::optional<std::string> UserId;
    /// The last values of the ids by which others know the player.
    TextMap PermanentUserProperties;
    /// One of those has changed since the server last assigned the user id.
    bool IsUserIdDirty = false;
    std::optional<std::string> LastTrackedVersion;
    std::optional<std::string> StartVersion;
    /// Of the session that has started and not ended.
    std::string LastSessionId = EmptyGuid;
    /// Counts the sessions that have ended.
    int32_t LastSessionIndex = 0;
    std::optional<std::string> LastUploadError;
    /// Events since the user id was assigned.
    int32_t UserEventCounter = 0;
};

struct CustomAnalyticsRuntimeState {
    Runtime::DateTime LastFlushTime;
    TextMap UserProperties;
    int32_t UserIdRevision = 0;
    std::string SessionId;
};

/// An event on its way to the server.
struct AnalyticsEventState {
    std::string Id = EmptyGuid;
    std::string EventName;
    std::string SessionId = EmptyGuid;
    std::optional<std::string> UserId;
    AnalyticsTime EventTime;
    TextMap UserProperties;
    TextMap EventProperties;
    int32_t RetryCount = 0;
    /// When it was logged, then when its last upload failed.
    AnalyticsTime LastRequestTime;
    bool IsLastConnectionError = false;
};

}  // namespace QL
