#include "engine/files/Resources.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/notifications/NotificationsController.h"
#include "runtime/Text.h"
#include "services/Services.h"
#include "services/notifications/NotificationCenterStandIn.h"
#include "support/Player.h"

using namespace Rerorod;
using Runtime::DateTime;
using Services::NotificationCenterStandIn;

namespace {

NotificationCenterStandIn& Center() {
    return Services::Script<NotificationCenterStandIn>();
}

void Allow() {
    NotificationCenterStandIn::SetPermission(Services::NotificationPermission::Allowed);
}

/// Each takes half an hour to come back.
void LoseLives(int count) {
    for (int i = 0; i < count; ++i) Player::State().EnergyController->TrySpendEnergy();
}

/// "0 at 03 09:30"
std::string Scheduled() {
    std::vector<std::string> lines;
    for (const auto& [id, notification] : Center().Scheduled)
        lines.push_back(
            Runtime::Format("{0} at {1}", id, notification.FireTime.AddSeconds(20).ToString("dd HH:mm")));
    return Runtime::Join(", ", lines);
}

}  // namespace

TEST_CASE("a player who leaves is called back when the lives are full, but not at night") {
    const struct {
        DateTime Now;
        int Lost;
        const char* Hours;
        const char* Expected;
    } cases[] = {{{2026, 12, 2, 10}, 0, "9", ""},
                 {{2026, 12, 2, 10}, 2, "9", "0 at 02 11:00"},
                 {{2026, 12, 2, 20}, 5, "9", "0 at 03 09:30"},
                 {{2026, 12, 2, 20}, 5, "22", "0 at 02 22:30"},  // a day without hours must not hang the game
                 {{2024, 2, 16, 10}, 1, "9", "0 at 16 10:30, 1000 at 17 09:00"},
                 {{2024, 2, 16, 20}, 5, "9", "0 at 17 09:30"}};  // the restaurant gives way
    for (const auto& c : cases) {
        const auto prepare = [&] {
            EditConfig("Main/DefsConfig", "min_time_local_hours=\"9",
                       std::string("min_time_local_hours=\"") + c.Hours);
        };
        Player player(Progress::AfterWins(1), {.Prepare = prepare, .Date = c.Now});
        LoseLives(c.Lost);
        player.Leave();
        CHECK(Scheduled() == c.Expected);
        for (const auto& [id, notification] : Center().Scheduled) CHECK(notification.Text.size() > 10);
        player.ComeBack();
        CHECK(Scheduled() == "");
        player.Leave();  // after a mere glance
        CHECK(Scheduled() == c.Expected);
        player.ComeBack();
    }
}

TEST_CASE("the main screen does not ask a beginner for the permission") {
    Player player(Progress::AfterWins(4), {.AsksForNotifications = true});
    player.Wait(1);
    CHECK(Center().CountCalls("RequestPermission") == 0);
}

TEST_CASE("nothing is scheduled without the permission or against the player's switch") {
    Player player(Progress::AfterWins(5), {.AsksForNotifications = true});
    NotificationsController& notifications = *Player::State().NotificationsController;
    player.Tap("Don't allow");
    player.Wait(0.2);
    notifications.SetNotificationsState(true);
    CHECK(Center().CountCalls("RequestPermission") == 1);
    CHECK_FALSE(notifications.IsNotificationsLocallyEnabled());

    const auto leave = [&] {
        LoseLives(1);
        player.Leave();
        const size_t count = Center().Scheduled.size();
        player.ComeBack();
        return count;
    };
    CHECK(leave() == 0);
    Allow();
    CHECK(leave() == 1);
    notifications.SetNotificationsState(false);
    CHECK(leave() == 0);

    notifications.SetNotificationsState(true);
    Center().Manner = Services::Manner::Fails;
    player.ExpectError("ScheduleNotificationWithSleepZone");
    CHECK(leave() == 0);

    Center().Manner = Services::Manner::Answers;
    notifications.Cheat_ScheduleTestNotifications();
    CHECK(Center().Scheduled.size() == 3);
}
