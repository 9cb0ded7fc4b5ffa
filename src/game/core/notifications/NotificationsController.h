#pragma once

#include <memory>
#include <optional>

#include "game/basics/enums/ClientEnums.h"
#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class INotificationsController;
class NotificationsTriggerWatcher;
struct NotificationsControllerState;

/// Calls the player back while the game is in the background: it schedules what is planned when the game
/// loses the focus, and cancels all when it returns or starts. Nobody is called at night. It takes the
/// player's switch, the device's permission and the general config to allow it.
class NotificationsController : public StateController<BaseState, NotificationsControllerState> {
public:
    explicit NotificationsController(GameState& owner);
    ~NotificationsController() override;

    /// Nothing while the player has not answered the device's question.
    std::optional<bool> IsNotificationsPermitted() const;
    /// What the switch in the settings shows.
    bool IsNotificationsLocallyEnabled() const;
    bool IsNotificationsEnabled() const;
    /// Switching on asks for the permission, unless that has been done.
    void SetNotificationsState(bool state);
    void RedirectToNotificationSettings();

    void CancelScheduledNotificationByType(NotificationType type, int32_t n = 0);
    /// One of each type, five seconds apart.
    void Cheat_ScheduleTestNotifications();

    void PostLoad() override;
    void Reset() override;
    void OnAppFocus(bool inFocus) override;

private:
    using FireDates = Runtime::OrderedMap<NotificationType, Runtime::DateTime>;

    void ScheduleAllNotifications();
    FireDates GetNotificationFireDates() const;
    bool GivesWay(NotificationType type, const FireDates& dates) const;
    void ScheduleNotificationWithSleepZone(NotificationType type, Runtime::DateTime fireDate);

    const std::unique_ptr<NotificationsTriggerWatcher> _triggerWatcher;
    const std::unique_ptr<INotificationsController> _notificationsController;
};

/// When the main screen asks for the device's permission.
struct NotificationFlow {
    static bool NeedToShowNotificationPermissionRequest();
    /// False when there was nothing to ask.
    static bool RequestNotificationPermission();
};

}  // namespace Rerorod
