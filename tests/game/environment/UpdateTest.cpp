/*
 * Launches the game with an edited version config or with a save from a newer client, and checks
 * the update window that comes up. The launches do not wait for the first screen, because this
 * window stands in its way. The reason for the window is read back from the "min_version"
 * analytics event.
 */
#include "game/core/environment/VersionController.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;

// Gives a launch whose Prepare step turns one flag from false to true and writes the store link
// into the common definitions. The edits replace text, so the flag must stand in the config
// exactly as flag="false". The lambda copies its strings, since it runs after this function has
// returned.
static Launch WithVersionConfig(const std::string& flag, const std::string& storeLink = "") {
    const auto edit = [=] {
        EditConfig("Version/VersionConfig", flag + "=\"false\"", flag + "=\"true\"");
        EditConfig("Main/DefsConfig", "<common ", "<common store_link_google=\"" + storeLink + "\" ");
    };
    return {.Prepare = edit, .WaitsForFirstScreen = false};
}

TEST_CASE("a recommended update is offered once in a run") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(1), analytics.Watch(WithVersionConfig("optional_update_recommended")));
    player.Tap("Buttons/Later");
    player.WaitForScene("Start");
    CHECK(analytics.Last("min_version").EventProperties.Get("reason") == "NewerVersionRecommended");
    // The reset builds the game's state anew within the same run, and the offer must not return
    // with it.
    Player::State().ResetGame(false);
    CHECK(!Player::State().VersionController->NeedShowForceUpdateWindow());
}

TEST_CASE("an outdated client leads to the store and no further") {
    AnalyticsRecorder analytics;
    std::string reason, storeLink;
    // Filled within the subcases, because each needs a launch of its own; doctest runs the body
    // once for each of them.
    std::optional<Player> player;
    SUBCASE("the makers say so") {
        reason = "DeprecatedClientVersion";
        storeLink = "https://store.example/orvanta";
        player.emplace(Progress::AfterWins(1), analytics.Watch(WithVersionConfig("deprecated", storeLink)));
    }
    SUBCASE("a newer one wrote the save") {
        reason = "SaveFromFuture";
        Launch launch{.WaitsForFirstScreen = false};
        launch.ExpectedErrors = {"Failed to load state", "is not supported in this version"};
        player.emplace(Progress::FromSave(R"({"client_ver":900000000,"states":{"progress":{"cfg_ver":99}}})"),
                       analytics.Watch(launch));
    }
    player->Tap("Buttons/Install");
    if (storeLink.empty())
        player->WaitFor("Test store page");
    else
        CHECK(Engine::Device::Shared().OpenedUrls == std::vector{storeLink});
    // Neither the back key nor waiting may get the player past this window.
    player->PressBack();
    player->Wait(5);
    CHECK(player->Sees("Time to update"));
    CHECK(!player->Sees("Buttons/Later"));
    CHECK(analytics.Last("min_version").EventProperties.Get("reason") == reason);
}
