/*
 * Follows a sale from its start through its opening to its end, and notes the start of a payment
 * by its order id. The group is an AnalyticsValue and not a string, so that a sale without one can
 * still be reported through the same constructor.
 */
#pragma once

#include "libs/analytics/IAnalyticsEvent.h"

/// Analytics events about sales and payments. A sale may have no group.
namespace Rerorod {

struct OfferStartedEvent : QL::IAnalyticsEvent {
    OfferStartedEvent(const std::string& saleName, const QL::AnalyticsValue& groupId)
        : IAnalyticsEvent{"offer_started", {{"name", saleName}, {"group_id", groupId}}} {}
};

// The reason is the last parameter although its property is listed first.
struct OfferOpenedEvent : QL::IAnalyticsEvent {
    OfferOpenedEvent(const std::string& saleName, const QL::AnalyticsValue& groupId,
                     const std::string& reason)
        : IAnalyticsEvent{"offer_opened",
                          {{"open_reason", reason}, {"name", saleName}, {"group_id", groupId}}} {}
};

struct OfferEndedEvent : QL::IAnalyticsEvent {
    OfferEndedEvent(const std::string& saleName, const QL::AnalyticsValue& groupId, const std::string& reason)
        : IAnalyticsEvent{"offer_ended",
                          {{"end_reason", reason}, {"name", saleName}, {"group_id", groupId}}} {}
};

// Takes the same parameter types and sends the same keys as OfferEndedEvent, so only the event's
// name tells the two apart.
struct OfferCompletedEvent : QL::IAnalyticsEvent {
    OfferCompletedEvent(const std::string& saleName, const QL::AnalyticsValue& groupId,
                        const std::string& endReason)
        : IAnalyticsEvent{"offer_completed",
                          {{"name", saleName}, {"group_id", groupId}, {"end_reason", endReason}}} {}
};

struct PurchaseStartEvent : QL::IAnalyticsEvent {
    explicit PurchaseStartEvent(const std::string& orderId)
        : IAnalyticsEvent{"purchase_started", {{"order_id", orderId}}} {}
};

}  // namespace Rerorod
