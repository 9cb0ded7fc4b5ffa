/*
 * Turns the watcher's plan of waiting times into notifications on the device when the game loses
 * the focus, and takes them back when it returns. On the way out the plan is completed, turned
 * into local dates within the allowed hours, thinned of low-priority entries that crowd others,
 * and handed to the back end. NotificationFlow decides when to ask for the permission that this
 * depends on.
 */
#include "game/core/notifications/NotificationsController.h"

#include <algorithm>
#include <cmath>

#include "engine/tasks/Clock.h"
#include "game/basics/Configs.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/analytics/FirebaseController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/notifications/AndroidNotificationController.h"
#include "game/core/notifications/NotificationsControllerState.h"
#include "game/core/notifications/NotificationsTriggerWatcher.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "ql/core/SafeCallWrapper.h"
#include "services/Services.h"
#include "services/notifications/INotificationCenter.h"

namespace Rerorod {

static std::unique_ptr<INotificationsController> CreateBackEnd() {
    if (Configs::IsAndroid()) return std::make_unique<AndroidNotificationController>();
    return std::make_unique<LoggerNotificationController>();
}

/// The first hour of the day from the date on. A config whose day has no hour leaves the date as it is.
static Runtime::DateTime OutOfSleepZone(Runtime::DateTime date, const NotificationsInfo& info) {
    for (int hours = 0; hours < 24; ++hours) {
        // With hours 9 to 21 allowed, 23:30 moves ten hours to 09:30; the minutes stay, and 21:59
        // still passes as hour 21.
        const Runtime::DateTime later = date.AddHours(hours);
        if (later.Hour() >= info.MinNotificationHour && later.Hour() <= info.MaxNotificationHour)
            return later;
    }
    return date;
}

// The watcher is built before the back end and gets a reference to an unfinished controller, so
// its constructor must not call back.
NotificationsController::NotificationsController(GameState& owner)
    : StateController(owner),
      _triggerWatcher(std::make_unique<NotificationsTriggerWatcher>(*this)),
      _notificationsController(CreateBackEnd()) {
    _notificationsController->CancelAllScheduledNotifications();
}

NotificationsController::~NotificationsController() = default;

void NotificationsController::PostLoad() {
    StateController::PostLoad();
    _triggerWatcher->Subscribe();
}

void NotificationsController::Reset() {
    StateController::Reset();
    _triggerWatcher->Unsubscribe();
}

void NotificationsController::OnAppFocus(bool inFocus) {
    if (!inFocus && IsNotificationsEnabled())
        ScheduleAllNotifications();
    else
        _notificationsController->CancelAllScheduledNotifications();
    // Must come after the scheduling, which takes its dates from this plan.
    _triggerWatcher->Notifications.Clear();
}

std::optional<bool> NotificationsController::IsNotificationsPermitted() const {
    return _notificationsController->IsNotificationsPermitted();
}

bool NotificationsController::IsNotificationsLocallyEnabled() const {
    // An unanswered permission counts as refused here.
    return _localState->NotificationsEnabled && IsNotificationsPermitted().value_or(false);
}

bool NotificationsController::IsNotificationsEnabled() const {
    return Owner.DefsController->FeaturesInfo()->Notifications && IsNotificationsLocallyEnabled() &&
           Owner.TimeController->IsAvailable();
}

void NotificationsController::SetNotificationsState(bool state) {
    _localState->NotificationsEnabled = state;
    Owner.SaveLocalOnly();
    // Switching on schedules nothing yet; that waits for the next loss of focus. Switching off
    // takes back at once what is pending.
    if (state)
        NotificationFlow::RequestNotificationPermission();
    else
        _notificationsController->CancelAllScheduledNotifications();
    FirebaseController::Instance().SetNotificationState(state);
}

void NotificationsController::RedirectToNotificationSettings() {
    _notificationsController->RedirectToNotificationsSettings();
}

void NotificationsController::CancelScheduledNotificationByType(NotificationType type, int32_t n) {
    // The id is rebuilt from type and n, so n must be the one used when scheduling: a type value
    // of 3 with n 2 gives 3002.
    QL::SafeCallWrapper::Call(
        [&] { _notificationsController->CancelScheduledNotification(Notification::IdOf(type, n)); },
        "CancelScheduledNotificationByType");
}

void NotificationsController::Cheat_ScheduleTestNotifications() {
    using enum NotificationType;
    // Goes straight to the back end, past the switch, the allowed hours and the priority check;
    // the dates fall 5, 10 and 15 seconds from now.
    _notificationsController->DiscardReceivedNotifications();
    _notificationsController->CancelAllScheduledNotifications();
    Runtime::DateTime date = Engine::Clock::Get().LocalNow();
    for (const NotificationType type :
         {LifeRestoredAll, NewRestaurantReleased, NewRestaurantTimeLockPassed}) {
        date = date.AddSeconds(5);
        _notificationsController->ScheduleNotification(date, Notification(type));
    }
}

void NotificationsController::ScheduleAllNotifications() {
    _triggerWatcher->PlanTimedNotifications();
    // All dates are worked out before the first is scheduled, since GivesWay compares a type with
    // the others.
    const FireDates dates = GetNotificationFireDates();
    for (const auto& [type, date] : dates) {
        if (!GivesWay(type, dates)) ScheduleNotificationWithSleepZone(type, date);
    }
}

NotificationsController::FireDates NotificationsController::GetNotificationFireDates() const {
    const Runtime::DateTime now = Engine::Clock::Get().LocalNow();
    FireDates dates;
    for (const auto& [type, timeLeft] : _triggerWatcher->Notifications)
        dates.Add(type, OutOfSleepZone(now + timeLeft, *Owner.DefsController->NotificationsInfo()));
    return dates;
}

bool NotificationsController::GivesWay(NotificationType type, const FireDates& dates) const {
    const auto config = Owner.DefsController->NotificationsInfo();
    const auto info = std::ranges::find(config->NotificationsStartTime, type, &NotificationStartTimeInfo::Id);
    // A type without an entry in the config counts as important and stays.
    if (info == config->NotificationsStartTime.end() || !info->IsLowPriority) return false;
    for (const auto& [other, date] : dates) {
        // Dates are compared after the shift out of the night, in both directions: 09:00 and 09:40
        // are 0.67 hours apart, so the low-priority one gives way; at exactly one hour apart it
        // stays.
        if (other != type && std::abs((date - dates.At(type)).TotalHours()) < 1) return true;
    }
    return false;
}

void NotificationsController::ScheduleNotificationWithSleepZone(NotificationType type,
                                                                Runtime::DateTime fireDate) {
    const Notification notification(type);
    if (!notification.IsValid()) return;
    // The id of a type is the same each time, so an older one is withdrawn before the new one goes
    // out.
    CancelScheduledNotificationByType(type);
    QL::SafeCallWrapper::Call([&] { _notificationsController->ScheduleNotification(fireDate, notification); },
                              "ScheduleNotificationWithSleepZone");
}

bool NotificationFlow::NeedToShowNotificationPermissionRequest() {
    const GameState& state = GameState::Instance();
    // With a MinLevel of 10 the ninth finished level suffices, as the count plus one is 10.
    return !state.NotificationsController->IsNotificationsPermitted().has_value() &&
           state.ProgressController->FinishedRegularLevelsCount() + 1 >=
               state.DefsController->NotificationsInfo()->MinLevel;
}

// A true result tells nothing about the player's answer; that shows later in
// IsNotificationsPermitted.
bool NotificationFlow::RequestNotificationPermission() {
    if (GameState::Instance().NotificationsController->IsNotificationsPermitted().has_value()) return false;
    if (Configs::IsAndroid()) Services::Get<Services::INotificationCenter>().RequestPermission();
    return Configs::IsAndroid() || Configs::IsIos();
}

}  // namespace Rerorod
