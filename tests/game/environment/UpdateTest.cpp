#include "game/core/environment/VersionController.h"
#include "game/core/state/DefsController.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;

static Launch WithVersionConfig(const std::string& flag) {
    return {.Prepare = [=] { EditConfig("Version/VersionConfig", flag + "=\"false\"", flag + "=\"true\""); },
            .WaitsForFirstScreen = false};
}

TEST_CASE("a recommended update is offered once in a run") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(1), analytics.Watch(WithVersionConfig("optional_update_recommended")));
    player.Tap("Buttons/Later");
    player.WaitForScene("Start");
    CHECK(analytics.Last("min_version").EventProperties.Get("reason") == "NewerVersionRecommended");
    Player::State().ResetGame(false);
    CHECK(!Player::State().VersionController->NeedShowForceUpdateWindow());
}

TEST_CASE("an outdated client leads to the store and no further") {
    AnalyticsRecorder analytics;
    std::string reason;
    std::optional<Player> player;
    SUBCASE("the makers say so") {
        reason = "DeprecatedClientVersion";
        player.emplace(Progress::AfterWins(1), analytics.Watch(WithVersionConfig("deprecated")));
    }
    SUBCASE("a newer one wrote the save") {
        reason = "SaveFromFuture";
        Launch launch{.WaitsForFirstScreen = false};
        launch.ExpectedErrors = {"Failed to load state"};
        player.emplace(Progress::FromSave(R"({"client_ver":900000000,"states":{"progress":{"cfg_ver":99}}})"),
                       analytics.Watch(launch));
    }
    player->Tap("Buttons/Install");
    CHECK(Engine::Device::Shared().OpenedUrls ==
          std::vector{Player::State().DefsController->GetAppStoreLink(false)});
    player->PressBack();
    player->Wait(5);
    CHECK(player->Sees("Time to update"));
    CHECK(!player->Sees("Buttons/Later"));
    CHECK(analytics.Last("min_version").EventProperties.Get("reason") == reason);
}
