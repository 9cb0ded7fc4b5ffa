/*
 * Builds the plan that NotificationsController turns into notifications: a map from type to
 * waiting time. One sub-watcher follows the lives, through energy events and again when the player
 * leaves; the other counts down to a fixed date. Both write to the shared map through the watcher,
 * whose removal also withdraws what the device has already been given, so planning starts with a
 * removal.
 */
#include "game/core/notifications/NotificationsTriggerWatcher.h"

#include "engine/tasks/Clock.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "ql/core/SafeCallWrapper.h"

namespace Rerorod {

namespace {

class GameplayNotificationsSubWatcher : public BaseNotificationsSubWatcher,
                                        public std::enable_shared_from_this<GameplayNotificationsSubWatcher> {
public:
    using BaseNotificationsSubWatcher::BaseNotificationsSubWatcher;

    void PlanTimedNotifications() override {
        RemoveTimedNotifications();
        // Each return empties the plan, and the lives need not have changed since.
        if (!Owner.Notifications.Contains(NotificationType::LifeRestoredAll)) PlanFullLives();
    }
    void RemoveTimedNotifications() override {
        Owner.RemoveNotification(NotificationType::NewRestaurantTimeLockPassed);
    }
    void Subscribe() override {
        QL::EventManager::Subscribe<EnergyChanged>(this,
                                                   {this, &GameplayNotificationsSubWatcher::OnEnergyChanged});
    }
    void Unsubscribe() override {
        QL::EventManager::Unsubscribe<EnergyChanged>(
            {this, &GameplayNotificationsSubWatcher::OnEnergyChanged});
    }

private:
    void OnEnergyChanged(const EnergyChanged&) { PlanFullLives(); }

    void PlanFullLives() {
        // Goes first, so that an entry from an earlier change does not stay behind once the lives
        // are full or endless.
        Owner.RemoveNotification(NotificationType::LifeRestoredAll);
        EnergyController& lives = *GameState::Instance().EnergyController;
        if (lives.IsEndlessEnergy() || lives.IsMaxEnergy()) return;
        const Runtime::TimeSpan untilFull = lives.GetFullEnergyDeliveryTime();
        // A wait of 59 seconds plans nothing; one of 60 seconds does.
        if (untilFull.TotalMinutes() >= 1)
            Owner.AddNotification(NotificationType::LifeRestoredAll, untilFull);
    }
};

class RetentionNotificationsSubWatcher : public BaseNotificationsSubWatcher {
public:
    using BaseNotificationsSubWatcher::BaseNotificationsSubWatcher;

    void PlanTimedNotifications() override {
        RemoveTimedNotifications();
        // The moment is midnight by the player's local clock: at noon the day before, 12 hours are
        // planned, and from that midnight on the difference is no longer positive and nothing is.
        const Runtime::TimeSpan untilRelease =
            Runtime::DateTime(2024, 2, 17) - Engine::Clock::Get().LocalNow();
        if (untilRelease.Ticks > 0)
            Owner.AddNotification(NotificationType::NewRestaurantReleased, untilRelease);
    }
    void RemoveTimedNotifications() override {
        Owner.RemoveNotification(NotificationType::NewRestaurantReleased);
    }
};

}  // namespace

// The sub-watchers keep a reference to this object, so it must not move while they live.
NotificationsTriggerWatcher::NotificationsTriggerWatcher(NotificationsController& controller)
    : _controller(controller),
      _subWatchers{std::make_shared<GameplayNotificationsSubWatcher>(*this),
                   std::make_shared<RetentionNotificationsSubWatcher>(*this)} {}

void NotificationsTriggerWatcher::Subscribe() {
    for (const auto& watcher : _subWatchers) watcher->Subscribe();
}

void NotificationsTriggerWatcher::Unsubscribe() {
    for (const auto& watcher : _subWatchers) watcher->Unsubscribe();
}

void NotificationsTriggerWatcher::PlanTimedNotifications() {
    for (const auto& watcher : _subWatchers)
        QL::SafeCallWrapper::Call([&] { watcher->PlanTimedNotifications(); }, "PlanTimedNotifications");
}

void NotificationsTriggerWatcher::RemoveNotification(NotificationType type) {
    // Changes the map, so it must not be called while the map is being walked; the controller
    // schedules from a separate map of dates.
    Notifications.Remove(type);
    _controller.CancelScheduledNotificationByType(type);
}

}  // namespace Rerorod
