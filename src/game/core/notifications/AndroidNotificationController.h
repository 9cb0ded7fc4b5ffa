/*
 * Puts Android behind the common interface: permission, received and scheduled notifications are
 * handled here, while registering and the jump to the settings keep the inherited empty bodies and
 * so do nothing on Android.
 */
#pragma once

#include "game/core/notifications/INotificationsController.h"

namespace Rerorod {

/// Hands notifications to an Android phone, all on one channel.
class AndroidNotificationController : public LoggerNotificationController {
public:
    AndroidNotificationController();

    std::optional<bool> IsNotificationsPermitted() const override;
    void ProcessReceivedNotifications() override;
    void DiscardReceivedNotifications() override;
    void CancelScheduledNotification(int32_t id) override;
    void CancelAllScheduledNotifications() override;
    void ScheduleNotification(Runtime::DateTime fireDate, const Notification& notification) override;
};

}  // namespace Rerorod
