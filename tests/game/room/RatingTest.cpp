#include <string>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/enums/ClientEnums.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/RateDialogController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/loading/LoadingService.h"
#include "game/screens/dialogs/RateWindow.h"
#include "services/Services.h"
#include "services/StandIn.h"
#include "services/reviews/ReviewsStandIn.h"
#include "support/AnalyticsRecorder.h"
#include "support/Room.h"

using namespace Rerorod;

namespace {

/// Without the other windows that would open by themselves.
Launch RatingBy(const std::string& kind, std::vector<std::string> arguments = {}) {
    // The kind is captured by value because Prepare runs later, when the string behind the
    // reference may be gone.
    return {.Arguments = std::move(arguments), .Prepare = [kind] {
                EditConfig("Main/DefsConfig", "handler_name=\"sales\"", "handler_name=\"none\"");
                // The opening tag is repeated in the replacement, so the new block lands directly
                // after it, ahead of the dialogs already listed.
                EditConfig("Main/DefsConfig", "<rate_dialogs>",
                           R"(<rate_dialogs><rate_dialog platform="android">
                    <trigger id="level_12" type="MetaPopup" start_level="12" rate_dialogue_type=")" +
                               kind + R"("/></rate_dialog>)");
            }};
}

void ComeBackFromAWin(Player& player) {
    // Set before the start screen loads, which is when the reason is looked at.
    player.State().ProgressController->LastLevelFinishReason = LevelFinishReason::LevelWon;
    OrvantaContext::Instance().LoadingService->GoToStart();
    // Without this pause the next wait could be met by the start scene that is just being left.
    player.Wait(0.1);
    player.WaitForScene("Start");
}

// Needs no player, as the state is reached through the class, and so it can be passed to WaitUntil
// as a plain function.
bool IsGameRated() {
    return Player::State().RateDialogController->IsRated();
}

}  // namespace

TEST_CASE("Who is asked for a rating") {
    using enum CanShowRateWindowResult;
    Player player(Progress::AfterWins(11), RatingBy("Native"));
    RateDialogController& rules = *player.State().RateDialogController;
    const auto ask = [&](bool withThisLevel) {
        return rules.CanShowRateDialog(RateDialogueTriggerType::MetaPopup, withThisLevel);
    };
    // With 11 levels won, a trigger that starts at 12 fits only when the current level is counted
    // in.
    CHECK(ask(false) == NoAvailableTrigger);
    CHECK(ask(true) == CanShow);
    // Registering the request uses up the trigger with that id.
    rules.RegisterRateWindowShowRequest("level_12");
    CHECK(ask(true) == NoAvailableTrigger);

    // From here each obstacle is added on top of the earlier ones, so the answers also show their
    // rank: already rated goes before an unfinished level, that before a missing connection, and
    // that before a used trigger.
    const auto reachability = std::exchange(Engine::Device::Shared().Reachability,
                                            [] { return Engine::NetworkReachability::NotReachable; });
    CHECK(ask(true) == SkipNoInternet);
    player.State().ProgressController->CountLevelAttempt(false);
    CHECK(ask(true) == SkipNotFinishedLevelOnFirstTime);
    rules.MarkAsRated();
    CHECK(ask(true) == SkipAlreadyRated);
    // The device is shared, so the replaced function would otherwise stay in force for the tests
    // that follow.
    Engine::Device::Shared().Reachability = reachability;
}

TEST_CASE("The store asks once, after a win; only a question that came counts") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(12), analytics.Watch(RatingBy("Native")));
    auto& store = Services::Script<Services::ReviewsStandIn>();
    SUBCASE("it asks") {
        store.Manner = Services::Manner::AnswersFromAnotherThread;
        ComeBackFromAWin(player);
        player.Tap("OK");
        // The answer comes from another thread, so the mark may not be there yet when the tap
        // returns.
        player.WaitUntil(&IsGameRated, "the rating");
    }
    SUBCASE("it fails") {
        store.Manner = Services::Manner::Fails;
        player.ExpectError("ErrorRequestingFlow");
        ComeBackFromAWin(player);
        player.Wait(1);
        CHECK_FALSE(IsGameRated());
    }
    // A second return from a win, in both runs. The count of one below shows that a failed request
    // is not repeated either.
    ComeBackFromAWin(player);
    player.Wait(1);
    CHECK(store.CountCalls("RequestReviewFlow") == 1);
    CHECK(analytics.Last("rate_window").EventProperties.Get("rating") == "NativeUnknown");
}

TEST_CASE("A question that is left out is reported once") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(12), analytics.Watch(RatingBy("Native")));
    player.State().ProgressController->CountLevelAttempt(false);
    // The level is won on a second attempt, which is the case the rules above call not finished on
    // the first time.
    player.State().ProgressController->CountLevelAttempt(true);
    ComeBackFromAWin(player);
    player.Wait(1);
    CHECK(analytics.Count("rate_window_skipped") == 1);
}

TEST_CASE("The game's own window sends only happy players to the store") {
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(12), analytics.Watch(RatingBy("CustomWindowWithStore")));
    ComeBackFromAWin(player);
    RateWindow& window = player.WaitFor<RateWindow>();
    player.Wait(1);
    SUBCASE("happy") {
        player.Tap(window.ReviewButton->Owner());
        player.WaitFor("Test store page");
        CHECK(IsGameRated());
        // The store page has to come through the review service and not as a link opened by the
        // device.
        CHECK(Engine::Device::Shared().OpenedUrls.empty());
        CHECK(analytics.Last("rate_window").EventProperties.Get("rating") == "Good");
    }
    SUBCASE("no answer") {
        // Leaving without an answer is reported as Skipped and does not mark the game as rated.
        player.PressBack();
        player.Wait(1);
        CHECK_FALSE(IsGameRated());
        CHECK(analytics.Last("rate_window").EventProperties.Get("rating") == "Skipped");
    }
}
