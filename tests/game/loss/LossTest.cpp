/*
 * Follows a player through what a lost or interrupted level costs: reviving for coins or a video,
 * giving up, pausing, leaving, and running out of lives. Three wrong letters bring up the revive
 * offer, and from there the tests vary what gets in its way, such as the shop, rewards, a pause or
 * the end of the level. The results are read from coins, lives, mistakes and the finish reason,
 * with prices taken from the game's own data so that the checks follow a change of them.
 */
#include "engine/ui/widgets/ClickAt.h"
#include "game/config/main/DefsConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/PauseController.h"
#include "game/events/LevelEvents.h"
#include "game/level/Session.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/level/pause/ExitLevelConfirmWindow.h"
#include "game/screens/level/pause/PauseWindow.h"
#include "game/screens/lives/LifePurchaseWindow.h"
#include "game/screens/shop/window/ShopWindow.h"
#include "support/AnalyticsRecorder.h"
#include "support/Heard.h"

namespace {

int32_t RevivePrice() {
    return Player::State().DefsController->CommonInfo()->RevivePrice;
}

}  // namespace

TEST_CASE("after three mistakes the player goes on for coins, then for a video, and wins") {
    AnalyticsRecorder analytics;
    Session player(Progress::AfterWins(Wins).With(Coins(1000)), analytics.Watch());
    player.Play();
    player.TypeWrongLetters(3);
    player.Tap("Ways/ForCoins");
    CHECK(player.Coins() == 1000 - RevivePrice());
    CHECK(analytics.Count("purchase_revive") == 1);
    // A revive takes back one of the three mistakes, so the single wrong letter below is enough to
    // bring the offer again.
    player.WaitUntil([&] { return player.State().TarvelgameLevelController->Mistakes() == 2; }, "the revive");

    player.TypeWrongLetters(1);
    player.Tap("Play on for free");
    player.WatchAd();
    player.WaitForNoWindow();
    // The second revive was paid with the video, so the coins stand where the first one left them.
    CHECK(player.Coins() == 1000 - RevivePrice());
    CHECK(player.Level()->RevivesCount() == 2);
    player.Win();
    // Neither the two revives nor the level that was won in the end has cost a life.
    CHECK(player.Lives() == 5);
}

TEST_CASE("rewards that come during the video leave no trace of the offer that it has paid") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.TypeWrongLetters(3);
    player.Tap("Play on for free");
    // The rewards arrive after the video was chosen and before it is watched, so their window and
    // the revive compete for the screen. Once they are collected no window may be left, or the
    // level could not be played to its end.
    player.State().RewardsController->AddPendingRewards({{"Soft", RewardItemType::Currency, 500}}, "iap",
                                                        RewardsTrack::AllPurchases);
    CommonWindowsHelper::TryShowCommonRewardWindow(nullptr, RewardsTrack::AllPurchases);
    player.WatchAd();
    player.Tap("RewardWindow/Collect");
    player.WaitForNoWindow();
    player.Win();
}

TEST_CASE("a player who is short of coins sees the shop, comes back to the offer, and may give up") {
    // This player is given no coins, which is why the tap on the offer leads to the shop.
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.TypeWrongLetters(3);
    player.Tap("Ways/ForCoins");
    player.WaitFor<ShopWindow>();
    player.Wait(0.5);
    player.PressBack();
    player.WaitFor("Giving up costs a life.");
    // Listening starts just before the tap, so the first event heard is the one that giving up
    // sets off.
    Heard<LevelFinished> finishes;
    player.Tap("Give up");
    player.WaitForScene("Start");
    CHECK(player.Lives() == 4);
    CHECK(player.LevelsWon() == Wins);
    CHECK(finishes.at(0).FinishReason == LevelFinishReason::LevelLost);
}

TEST_CASE("a clue's video that begins as a lost level ends is paid all the same") {
    // With clues unlocked but none in stock, the booster button leads to the free one for a video.
    Session player(Progress::AfterWins(Wins).With([](GameState& state) {
        state.BoostersController->Cheat_UnlockAllBoosters();
        state.BoostersController->LooseAllBoosters();
    }));
    player.Play();
    player.TypeWrongLetters(3);
    player.Tap("Give up");
    for (const char* button : {"Boosters/Clue", "1 free"}) {
        // The buttons can be tapped only for a moment while the level closes. A click that is not
        // possible yet throws, and turning that into false lets WaitUntil try again.
        const auto tapAtOnce = [&] {
            try {
                Engine::ClickAt(button);
                return true;
            } catch (const Runtime::InvalidOperationException&) {
                return false;
            }
        };
        player.WaitUntil(tapAtOnce, button, 1);
    }
    player.WaitFor("AdPage/Clock");
    player.WaitForScene("Start");
    // The scene has changed under the video, and the wait lets it finish. The clue must then be in
    // stock although its level is gone.
    player.Wait(4);
    CHECK(player.State().BoostersController->GetBoosterAmount(BoosterType::LetterClue) == 1);
}

TEST_CASE("the offer of a revive waits for other windows, and is void once the level is over") {
    Session player(Progress::AfterWins(Wins).With(Coins(1000)));
    player.Play();
    player.TypeWrongLetters(3);
    // The pause is opened right after the third mistake, before the offer has come up, so the
    // offer has to wait behind it.
    player.Tap("Top/Pause");

    SUBCASE("behind a full queue") {
        // A second window is put in the queue behind the pause. The offer may come only when both
        // have been closed, in that order.
        CommonWindowsHelper::ShowOrEnqueueSingleWindow<ExitLevelConfirmWindow>(
            &ExitLevelConfirmWindow::Setup);
        player.Wait(2);
        player.Tap("PauseWindow/Close");
        player.Tap("ExitLevelConfirmWindow/Close");
        player.WaitFor<ReplayWindow>();
    }
    SUBCASE("the player leaves meanwhile") {
        player.Wait(2);
        player.Tap("Leave level");
        player.WaitForScene("Start");
        // Gives a late offer time to turn up on the main screen, where it must not.
        player.Wait(1);
        CHECK_FALSE(player.Find<ReplayWindow>());
    }
    SUBCASE("the level ends under it") {
        player.Tap("Keep playing");
        player.WaitFor<ReplayWindow>();
        // The offer stays on screen without a running level, and paying for it then must take no
        // coins.
        player.Level()->DeInit();
        player.Tap("Ways/ForCoins");
        CHECK(player.Coins() == 1000);
    }
}

TEST_CASE("the pause stops the game, switches the music, and lets the player leave") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.PressBack();
    player.Tap("Music/Side/Switch");
    CHECK(player.State().PauseController->IsPaused());
    CHECK_FALSE(player.State().SoundController->MusicEnabled());
    // The switch belongs to the music alone, so effects stay on.
    CHECK(player.State().SoundController->SoundsEnabled());
    player.Tap("Keep playing");
    player.WaitForNoWindow();
    CHECK_FALSE(player.State().PauseController->IsPaused());

    player.LeaveLevel();
    CHECK(player.Lives() == 4);
    CHECK(player.Coins() == 0);
    CHECK(player.State().ProgressController->LevelTryAttempts() == 1);
}

TEST_CASE("leaving costs nothing when the level's life has come back meanwhile") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.PressBack();
    player.WaitFor("Leaving costs a life.");
    player.Wait(1);
    // The level took one of five lives. After the full delivery time it is back, and the open
    // pause window has to drop its warning without being opened anew.
    player.LetPass(player.State().EnergyController->DeliveryTime().Span);
    player.WaitUntil([&] { return player.Lives() == 5; }, "the life");
    player.Wait(0.1);
    CHECK_FALSE(player.Sees("Leaving costs a life."));
    player.Tap("Leave level");
    player.WaitForScene("Start");
    CHECK(player.Lives() == 5);
}

TEST_CASE("lives run out, and come back with time or for coins") {
    // Four of five lives are taken here and the level takes the last, so the next Play meets the
    // window that sells lives.
    const auto lastLife = [](GameState& state) { state.EnergyController->DecreaseEnergyAmount(4); };
    Session player(Progress::AfterWins(Wins).With(lastLife).With(Coins(1000)));
    player.Play();
    player.LeaveLevel();
    player.Tap("NextLevel/Play");
    player.WaitFor<LifePurchaseWindow>();

    SUBCASE("time") {
        // One delivery time brings back exactly one life, which is enough to play; the refill
        // below brings all five for one price.
        player.Restart(player.State().EnergyController->DeliveryTime());
        CHECK(player.Lives() == 1);
        player.Play();
    }
    SUBCASE("coins") {
        player.Tap("Refill");
        CHECK(player.Lives() == 5);
        CHECK(player.Coins() == 1000 - player.State().EnergyController->AllLivesPrice());
    }
}
