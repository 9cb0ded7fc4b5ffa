/*
 * Keeps scheduled notifications in a map by id and shows none; the permission lives in the
 * preferences. RequestPermission starts Ask, whose sheet decides what SetPermission stores, and
 * until then _isAsking makes Permission report a pending request.
 */
#include "services/notifications/NotificationCenterStandIn.h"

#include "engine/files/Preferences.h"
#include "runtime/Format.h"
#include "services/Sheet.h"

namespace Services {

static constexpr const char* NotificationPermissionKey = "notification_permission";

std::shared_ptr<INotificationCenter> INotificationCenter::MakeStandIn() {
    return std::make_shared<NotificationCenterStandIn>();
}

NotificationPermission NotificationCenterStandIn::Permission() const {
    if (_isAsking) return NotificationPermission::RequestPending;
    // The preferences hold the enum's number, so reordering NotificationPermission would change
    // the meaning of answers already stored.
    return static_cast<NotificationPermission>(
        Engine::Preferences::Shared().GetInt(NotificationPermissionKey));
}

void NotificationCenterStandIn::SetPermission(NotificationPermission permission) {
    Engine::Preferences::Shared().SetInt(NotificationPermissionKey, static_cast<int32_t>(permission));
}

void NotificationCenterStandIn::RequestPermission() {
    Record("RequestPermission");
    // The exchange sets the flag and returns its old value, so a second request during the
    // question is recorded but opens no second sheet.
    if (!std::exchange(_isAsking, true)) Ask().Forget();
}

Engine::Task<> NotificationCenterStandIn::Ask() {
    const Sheet sheet{"Test notifications",
                      "A phone would ask here whether Orvanta may notify you. None is shown.", "Allow",
                      "Don't allow"};
    const bool isAllowed = co_await Sheet::Show(sheet);
    Answer([this, isAllowed] {
        // Both change in one callback, so Permission goes from pending straight to the answer.
        _isAsking = false;
        SetPermission(isAllowed ? NotificationPermission::Allowed : NotificationPermission::Denied);
    });
}

void NotificationCenterStandIn::Send(int32_t id, const LocalNotification& notification,
                                     const std::string& channelId) {
    Record(Runtime::Format("Send {0} {1}", id, channelId));
    // A failure leaves Scheduled as it was, with any earlier notification of this id.
    if (Fails()) throw Runtime::InvalidOperationException("The device takes no notification");
    Scheduled[id] = notification;
}

void NotificationCenterStandIn::CancelScheduled(int32_t id) {
    Record(Runtime::Format("CancelScheduled {0}", id));
    Scheduled.erase(id);
}

void NotificationCenterStandIn::CancelAllScheduled() {
    Record("CancelAllScheduled");
    Scheduled.clear();
}

}  // namespace Services
