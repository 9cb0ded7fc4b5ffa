/*
 * Reports how a contest begins, how it ends and which chest it pays out. The id, type and start
 * date go out under the same keys in all four events, so the records of one contest can be
 * matched. Keep those keys equal when changing one of them.
 */
#pragma once

#include "game/core/analytics/AnalyticsHelper.h"
#include "runtime/DateTime.h"

/// Analytics events about contests that run for a time.
namespace Rerorod {

// The start time is handed over as a DateTime, without being turned into text here.
struct EventStart : QL::IAnalyticsEvent {
    EventStart(const std::string& eventId, const std::string& eventType, Runtime::DateTime startTime)
        : IAnalyticsEvent{"event_start",
                          {{"event_id", eventId}, {"event_type", eventType}, {"start_date", startTime}}} {}
};

struct EventWon : QL::IAnalyticsEvent {
    EventWon(const std::string& eventId, const std::string& eventType, Runtime::DateTime startTime)
        : IAnalyticsEvent{"event_won",
                          {{"event_id", eventId}, {"event_type", eventType}, {"start_date", startTime}}} {}
};

// Only a loss carries the closeness, which is passed on without any clamping or rounding.
struct EventLosed : QL::IAnalyticsEvent {
    EventLosed(const std::string& eventId, const std::string& eventType, Runtime::DateTime startTime,
               float closeness)
        : IAnalyticsEvent{"event_losed",
                          {{"event_id", eventId},
                           {"event_type", eventType},
                           {"start_date", startTime},
                           {"closeness", closeness}}} {}
};

// The progress and the rewards are separate: the first is a fixed property, the second is added in
// the body.
struct EventRewardReceived : QL::IAnalyticsEvent {
    EventRewardReceived(const std::string& eventId, const std::string& eventType, Runtime::DateTime startTime,
                        int32_t eventProgress, const AnalyticsHelper::Rewards& rewardItems)
        : IAnalyticsEvent{"event_chest_reward_received",
                          {{"event_id", eventId},
                           {"event_type", eventType},
                           {"start_date", startTime},
                           {"event_progress", eventProgress}}} {
        AnalyticsHelper::LogRewardToProps(EventProperties, rewardItems);
    }
};

}  // namespace Rerorod
