#pragma once

#include <memory>
#include <vector>

#include "game/basics/enums/ClientEnums.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class NotificationsController;
class NotificationsTriggerWatcher;

/// Looks out for one kind of reason to call the player back.
class BaseNotificationsSubWatcher {
public:
    explicit BaseNotificationsSubWatcher(NotificationsTriggerWatcher& owner) : Owner(owner) {}
    virtual ~BaseNotificationsSubWatcher() = default;

    /// Called when the player is leaving.
    virtual void PlanTimedNotifications() = 0;
    virtual void RemoveTimedNotifications() = 0;
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}

protected:
    NotificationsTriggerWatcher& Owner;
};

/// Keeps the plan: what the player will be told, and how long after leaving. Lives that come back and a
/// restaurant that opens fill it.
class NotificationsTriggerWatcher {
public:
    explicit NotificationsTriggerWatcher(NotificationsController& controller);

    void Subscribe();
    void Unsubscribe();
    void PlanTimedNotifications();

    void AddNotification(NotificationType type, Runtime::TimeSpan timeLeft) {
        Notifications.Set(type, timeLeft);
    }
    /// Cancels a scheduled one, too.
    void RemoveNotification(NotificationType type);

    Runtime::OrderedMap<NotificationType, Runtime::TimeSpan> Notifications;

private:
    NotificationsController& _controller;
    std::vector<std::shared_ptr<BaseNotificationsSubWatcher>> _subWatchers;
};

}  // namespace Rerorod
