#pragma once

#include <optional>

#include "game/core/notifications/Notification.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// How notifications reach one kind of device.
class INotificationsController {
public:
    virtual ~INotificationsController() = default;

    /// Nothing while the player has not decided.
    virtual std::optional<bool> IsNotificationsPermitted() const = 0;
    virtual void RegisterForNotifications() = 0;
    virtual void ProcessReceivedNotifications() = 0;
    virtual void DiscardReceivedNotifications() = 0;
    virtual void CancelScheduledNotification(int32_t id) = 0;
    virtual void CancelAllScheduledNotifications() = 0;
    /// The date counts by the device's own clock.
    virtual void ScheduleNotification(Runtime::DateTime fireDate, const Notification& notification) = 0;
    virtual void RedirectToNotificationsSettings() = 0;
};

/// For devices without notifications: all is allowed, and nothing happens.
class LoggerNotificationController : public INotificationsController {
public:
    std::optional<bool> IsNotificationsPermitted() const override { return true; }
    void RegisterForNotifications() override {}
    void ProcessReceivedNotifications() override {}
    void DiscardReceivedNotifications() override {}
    void CancelScheduledNotification(int32_t) override {}
    void CancelAllScheduledNotifications() override {}
    void ScheduleNotification(Runtime::DateTime, const Notification&) override {}
    void RedirectToNotificationsSettings() override {}
};

}  // namespace Rerorod
