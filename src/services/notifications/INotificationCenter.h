#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "runtime/DateTime.h"

namespace Services {

enum class NotificationPermission : int32_t {
    NotRequested,
    Allowed,
    Denied,
    DeniedDontAskAgain,
    RequestPending,
    NotificationsBlockedForApp
};

/// A kind of notification that the player can switch off in the device's settings. It neither lights up nor
/// vibrates, and shows no text on a locked screen.
struct NotificationChannel {
    static constexpr int32_t HighImportance = 4;

    std::string Id;
    std::string Name;
    std::string Description;
    int32_t Importance = 0;
};

struct LocalNotification {
    std::string Title;
    std::string Text;
    std::string SmallIcon;
    std::string LargeIcon;
    /// By the device's own clock.
    Runtime::DateTime FireTime;
};

/// Where a phone keeps the notifications that an app has scheduled, and shows them when they are due.
class INotificationCenter {
public:
    static std::shared_ptr<INotificationCenter> MakeStandIn();
    virtual ~INotificationCenter() = default;

    virtual void RegisterChannel(const NotificationChannel& channel) = 0;
    virtual NotificationPermission Permission() const = 0;
    /// Shows the device's question; the permission is pending until the player answers.
    virtual void RequestPermission() = 0;

    /// Takes the place of one with the same id.
    virtual void Send(int32_t id, const LocalNotification& notification, const std::string& channelId) = 0;
    virtual void CancelScheduled(int32_t id) = 0;
    virtual void CancelAllScheduled() = 0;
    virtual void CancelAllDisplayed() = 0;
    /// The id of the one by which the player opened the game.
    virtual std::optional<int32_t> GetLastNotificationIntent() = 0;
};

}  // namespace Services
