/*
 * Leads a player through three invitations to log in, the login itself, the question before a
 * logout and the end of the account, with a named stop at each screen. Most steps tap what the
 * step before has brought up, so their order matters.
 */
#include "Tourist.h"
#include "support/CloudPlayer.h"

TEST_CASE("Invitations to a login, and an account from its start to its end") {
    const SharedCloud cloud;
    // The start levels 10, 15 and 20 all become 2, so the three invitations are due at once for
    // the player below.
    Launch launch = cloud.Start({}, [] {
        for (const char* level : {"10", "15", "20"})
            EditConfig("Main/DefsConfig", Runtime::Format("_start_level=\"{0}\"", level),
                       "_start_level=\"2\"");
    });
    // An invitation comes up first, and the loop below waits for it by its title.
    launch.WaitsForFirstScreen = false;
    Tourist tourist(Having(120, 2), launch);
    for (const auto& [name, title] : {std::pair{"login-screen", "Welcome back"},
                                      {"login-sure", "Are you sure?"},
                                      {"login-reminder", "Save your progress"}}) {
        tourist.WaitFor(title);
        tourist.Stop(name);
        tourist.Tap("Not now");
        tourist.Wait(0.5);
    }
    tourist.Tap("TopBar/Avatar");
    tourist.Visit("profile-login");
    tourist.Tap("TopBar/Settings");
    tourist.Stop("settings-login");
    tourist.Tap("SettingsWindow/Content/Account");
    tourist.Stop("login");
    tourist.Tap("FacebookIn");
    tourist.Stop("service-sign-in");
    tourist.Tap("Sign in");
    tourist.Tap("Collect");
    tourist.Stop("settings-signed-in", 2);
    tourist.Tap("SettingsWindow/Content/Account");
    tourist.Stop("account");
    tourist.Tap("FacebookOut");
    tourist.Stop("logout-sure");
    tourist.Tap("Go back");
    tourist.Wait(1);
    // The login above went through Facebook, so the window for Google is opened directly instead
    // of by a tap.
    tourist.RoomWindows().ShowGoogleLogoutInformationWindow();
    tourist.Visit("logout-google");
    tourist.Tap("Delete account");
    tourist.Stop("delete-account-sure");
    tourist.Tap("Yes");
    tourist.WaitFor("OK");
    tourist.Stop("account-deleted");
}
