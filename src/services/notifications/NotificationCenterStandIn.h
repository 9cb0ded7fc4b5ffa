#pragma once

#include <map>

#include "services/StandIn.h"
#include "services/notifications/INotificationCenter.h"

namespace Services {

/// Asks for the permission as a phone does, and remembers the answer on the device. It keeps what is
/// scheduled, but shows none of it.
class NotificationCenterStandIn : public INotificationCenter, public StandIn {
public:
    using Interface = INotificationCenter;

    void RegisterChannel(const NotificationChannel& channel) override {
        Record("RegisterChannel " + channel.Name);
    }
    NotificationPermission Permission() const override;
    void RequestPermission() override;
    void Send(int32_t id, const LocalNotification& notification, const std::string& channelId) override;
    void CancelScheduled(int32_t id) override;
    void CancelAllScheduled() override;
    void CancelAllDisplayed() override { Record("CancelAllDisplayed"); }
    std::optional<int32_t> GetLastNotificationIntent() override { return LastIntent; }

    /// As in the device's settings.
    static void SetPermission(NotificationPermission permission);

    std::map<int32_t, LocalNotification> Scheduled;
    std::optional<int32_t> LastIntent;

private:
    Engine::Task<> Ask();

    bool _isAsking = false;
};

}  // namespace Services
