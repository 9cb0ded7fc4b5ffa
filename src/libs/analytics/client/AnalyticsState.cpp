/*
 * Turns analytics records and their two text forms, ids and times, into JSON and back. The two
 * DESCRIBE blocks give the persistent state and a queued event their member names, and
 * AnalyticsJson supplies the serializer that reads and writes them. AnalyticsTime is registered as
 * a value type of its own, with Parse and ToString as inverse conversions.
 */
#include "libs/analytics/client/AnalyticsState.h"

#include <cctype>

#include "engine/tasks/Clock.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

std::optional<std::string> ParseGuid(std::string_view text) {
    const std::string_view form = EmptyGuid;
    // EmptyGuid serves as the pattern, so equal length is what keeps text[i] within range below.
    if (text.size() != form.size()) return std::nullopt;
    for (size_t i = 0; i < form.size(); ++i) {
        // The cast matters: isxdigit is undefined for a negative char, which a byte above 127 can
        // be.
        const bool fits =
            form[i] == '-' ? text[i] == '-' : std::isxdigit(static_cast<unsigned char>(text[i]));
        if (!fits) return std::nullopt;
    }
    return Runtime::ToLower(text);
}

const IJsonSerializer& AnalyticsJson() {
    static const ObjectJsonSerializer serializer({.WriteNulls = true, .IgnoreCase = true});
    return serializer;
}

AnalyticsTime AnalyticsTime::Now() {
    return {Engine::Clock::Get().UtcNow};
}

std::optional<AnalyticsTime> AnalyticsTime::Parse(std::string_view text) {
    const auto time = Runtime::DateTimeOffset::ParseIso8601(text);
    // An offset is folded into UTC: "2024-02-17T11:30:00+02:00" gives 09:30.
    return time ? std::optional(AnalyticsTime{time->UtcDateTime()}) : std::nullopt;
}

std::string AnalyticsTime::ToString() const {
    return Runtime::DateTimeOffset(Utc, {}).ToIso8601();
}

static const Runtime::ValueRegistration<AnalyticsTime> analyticsTime("QL.Analytics.Custom.AnalyticsTime");

DESCRIBE(CustomAnalyticsPersistentState, "QL.Analytics.Custom.CustomAnalyticsPersistentState") {
    using State = CustomAnalyticsPersistentState;
    type.member("FirstSeen", &State::FirstSeen);
    type.member("UserId", &State::UserId);
    type.member("PermanentUserProperties", &State::PermanentUserProperties);
    type.member("IsUserIdDirty", &State::IsUserIdDirty);
    type.member("LastTrackedVersion", &State::LastTrackedVersion);
    type.member("StartVersion", &State::StartVersion);
    type.member("LastSessionId", &State::LastSessionId);
    type.member("LastSessionIndex", &State::LastSessionIndex);
    type.member("LastUploadError", &State::LastUploadError);
    type.member("UserEventCounter", &State::UserEventCounter);
}

DESCRIBE(AnalyticsEventState, "QL.Analytics.Custom.AnalyticsEventState") {
    using State = AnalyticsEventState;
    type.member("Id", &State::Id);
    type.member("EventName", &State::EventName);
    type.member("SessionId", &State::SessionId);
    type.member("UserId", &State::UserId);
    // AnalyticsStateManager::ReadEventTime searches the stored text for this name, so the two must
    // change together.
    type.member("EventTime", &State::EventTime);
    type.member("UserProperties", &State::UserProperties);
    type.member("EventProperties", &State::EventProperties);
    type.member("RetryCount", &State::RetryCount);
    type.member("LastRequestTime", &State::LastRequestTime);
    type.member("IsLastConnectionError", &State::IsLastConnectionError);
}

}  // namespace QL
