/*
 * Passes the game's notifications to the platform's notification center, all on one channel. The
 * constructor registers that channel, so it exists before anything is scheduled. Notifications on
 * display and those still scheduled are cancelled by separate calls.
 */
#include "game/core/notifications/AndroidNotificationController.h"

#include "services/Services.h"
#include "services/notifications/INotificationCenter.h"

namespace Rerorod {

// Registration and sending must use the same id, since Android ties a notification to its channel
// by it.
static constexpr const char* ChannelId = "orvanta_all";

static Services::INotificationCenter& Center() {
    return Services::Get<Services::INotificationCenter>();
}

AndroidNotificationController::AndroidNotificationController() {
    Center().RegisterChannel({ChannelId, "All notifications", "Channel for all notifications",
                              Services::NotificationChannel::HighImportance});
}

std::optional<bool> AndroidNotificationController::IsNotificationsPermitted() const {
    using enum Services::NotificationPermission;
    const Services::NotificationPermission permission = Center().Permission();
    // No answer from the player yet is neither yes nor no; any later state but Allowed counts as
    // no.
    if (permission == NotRequested || permission == RequestPending) return std::nullopt;
    return permission == Allowed;
}

void AndroidNotificationController::ProcessReceivedNotifications() {
    Center().GetLastNotificationIntent();  // all lead to the same place
    DiscardReceivedNotifications();
}

void AndroidNotificationController::DiscardReceivedNotifications() {
    // Clears what is on display; scheduled notifications are left to the two methods below.
    Center().CancelAllDisplayed();
}

void AndroidNotificationController::CancelScheduledNotification(int32_t id) {
    Center().CancelScheduled(id);
}

void AndroidNotificationController::CancelAllScheduledNotifications() {
    Center().CancelAllScheduled();
}

void AndroidNotificationController::ScheduleNotification(Runtime::DateTime fireDate,
                                                         const Notification& notification) {
    // Sent under the notification's own id, by which CancelScheduledNotification can name it
    // later. A missing title or message goes out as an empty text.
    Center().Send(notification.Id,
                  {notification.Title.value_or(""), notification.Message.value_or(""), "small_icon",
                   "large_icon", fireDate},
                  ChannelId);
}

}  // namespace Rerorod
