/*
 * Checks the windows that come up around a lost or abandoned kitchen level: the last chance, the
 * coins earned despite the loss, the recommended booster, another try and the question before
 * leaving. The tests bring a level up first, then open the window by an event, a helper or a
 * direct call, tap through it, and look at the level, the stock, the coins or the recorded finish
 * reason. Several also end the level or hold back a promise while a window is due, to see that
 * nothing happens at the wrong time.
 */
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/rewards/RewardsController.h"
#include "game/events/LevelEvents.h"
#include "game/level/Session.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/level/loss/LoseLastChanceWindow.h"
#include "game/screens/level/loss/PostLevelBoosterRecommendationWindow.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/core/EventManager.h"

namespace {

// Both pointers are followed unchecked, so the holder must be registered already; the tests call
// this once a level has been entered.
KitchenWindowsHelper& LevelWindows() {
    return *GameState::TryGetManager<WindowHelperHolder>()->KitchenWindowsHelper;
}

}  // namespace

TEST_CASE("the last chance is free once, then sells one booster at the price of one") {
    Session player(Progress::AfterWins(Wins).With(Coins(1000)));
    BoostersController& stock = *player.State().BoostersController;
    player.Play();
    int taken = 0;
    for (const auto& [type, button] :
         {std::pair{BoosterType::CandleLight, "Buttons/Free"}, {BoosterType::BookWorm, "Buttons/Buy"}}) {
        // The count is 0 in the first round and 1 in the second, and the window offers the free
        // button and then the one that sells.
        stock.SetUsedPostLevelBoosters(taken);
        QL::EventManager::Fire(LevelAttemptTimeLeft{});
        player.WaitFor<LoseLastChanceWindow>().SetupByBooster(type, [&] { ++taken; });
        player.WaitFor("Time is up");
        player.Tap(button);
        player.WaitForNoWindow();
        CHECK(player.State().LevelController->IsBoosterActive(type));
        // What is taken goes to work in the running level at once, and none of it stays in stock.
        CHECK(stock.GetBoosterAmount(type) == 0);
    }
    CHECK(taken == 2);
    // CandleLight was free, so the price of one BookWorm is all that is gone.
    CHECK(player.Coins() == 1000 - stock.GetSingleBoosterPrice(BoosterType::BookWorm));
    CHECK(player.Level()->IsLevelActive());

    QL::EventManager::Fire(LevelAttemptTimeLeft{});
    player.WaitFor<LoseLastChanceWindow>().SetupByBooster(BoosterType::BookWorm, [&] { ++taken; });
    player.WaitFor("Giving up costs a life.");
    // The window is still open, but its callback must no longer run: taken stays at 2 although the
    // button is tapped.
    player.Level()->DeInit();  // the level ends under it
    player.Tap("Buttons/Buy");
    CHECK(taken == 2);
}

TEST_CASE("the last chance warns once of what a hard level's first try would have paid") {
    Session player(Progress::AfterWins(Wins));
    LevelId hard{{"Rido"}, 0};
    while (PlayedLevel::Of(hard).Difficulty() == DifficultyGrade::Normal) ++hard.LevelIndex;
    player.Enter({hard});
    QL::EventManager::Fire(LevelAttemptVisitorsLeft{});
    // The first Close only brings the warning and the level goes on; the second one ends it.
    player.Tap("LoseLastChanceWindow/Close");
    player.WaitFor("Only for winning on the first try.");
    player.Wait(0.5);
    CHECK(player.Level()->IsLevelActive());
    player.Tap("LoseLastChanceWindow/Close");
    player.WaitUntil([&] { return !player.Level()->IsLevelActive(); }, "the level's end");
}

TEST_CASE("the coins of a lost level wait for the player, and a video multiplies them") {
    Session player(Progress::AfterWins(8));
    player.Enter();
    // The 3 is the multiplier, which the button shows as x3: 17 coins become 51. The result
    // completes when the window has closed, which is awaited below before the reward is looked up.
    const auto closed =
        LevelWindows().TryShowLossEarningsWindow({"Soft", RewardItemType::Currency, 17, {}}, 3);
    player.Tap("x3");
    player.WaitFor("AdPage/Clock");
    CHECK_FALSE(player.Sees("LossEarningsWindow/Buttons/Multiply"));
    // Going back before the video's end pays nothing but does not use up the offer, so x3 can be
    // tapped again.
    player.PressBack();  // too early for a reward
    player.Tap("x3");
    player.WatchAd();
    player.WaitFor("51");
    CHECK_FALSE(player.Sees("LossEarningsWindow/Buttons/Multiply"));
    player.Tap("Collect");
    player.WaitUntil([&] { return closed.IsCompleted(); }, "the window's end");
    // The coins are not paid out by the window itself; they lie among the pending rewards, already
    // multiplied.
    CHECK(player.State().RewardsController->GetAllPendingRewardInfos().at(0).Value == 51);
}

TEST_CASE("a recommended booster is bought for another try, without which the level is lost") {
    // The boosters are unlocked but the stock is emptied, so the recommended one can be had only
    // by buying it.
    const auto unlock = [](GameState& state) {
        state.BoostersController->Cheat_UnlockAllBoosters();
        state.BoostersController->LooseAllBoosters();
    };
    Session player(Progress::AfterWins(Wins).With(Coins(1000)).With(unlock));
    player.Play();
    CommonWindowsHelper::ShowWindow<PostLevelBoosterRecommendationWindow>([](auto& window) {
        window.InitForBooster(BoosterType::BookWorm);
        window.Init();
    });
    player.Tap("Get it");
    player.Wait(1);
    player.Tap("Buy");
    SUBCASE("and chosen") {
        player.Tap("Try with it");
        player.WaitFor<StartLevelWindow>();
    }
    SUBCASE("and declined") {
        player.Tap("PostLevelBoosterRecommendationWindow/Close");
        player.WaitUntil([&] { return !player.Level()->IsLevelActive(); }, "the level's end");
    }
    // This holds for both subcases: even with the booster bought and chosen, the level counts as
    // lost, and the other try is a new start.
    CHECK(player.State().ProgressController->LastLevelFinishReason == LevelFinishReason::LevelLost);
}

TEST_CASE("trying again starts the level; whoever cannot or will not comes to the main screen") {
    // With two lives another try starts the level. With one, the same tap starts nothing, and a
    // further Close leads to the main screen; under Crosswords one life is enough for another try.
    const struct {
        Launch Game;
        int32_t Lives;
        std::vector<const char*> Taps;
        const char* Scene;
    } cases[] = {
        {{}, 2, {"Try again"}, "Level"},
        {{}, 1, {"Try again", "Close"}, "Start"},
        {Crosswords, 1, {"Try again"}, "CrosswordsLevel"},
        {Crosswords, 1, {"Close"}, "Start"},
    };
    for (const auto& [game, lives, taps, scene] : cases) {
        CAPTURE(scene);
        CAPTURE(lives);
        // Counted down from five lives: for a player who should have two, 5 - 2 = 3 are taken.
        const auto spend = [lost = 5 - lives](GameState& state) {
            state.EnergyController->DecreaseEnergyAmount(lost);
        };
        Session player(Progress::AfterWins(Wins).With(spend), game);
        player.Play();
        player.Level()->StartCompleteLevelWithRecommendation(BoosterType::BookWorm);
        auto& window = player.WaitFor<StartLevelWindow>();
        const auto start = [&window] {
            GameState::TryGetManager<PlayLevelFlowManager>()->TryPlayCurrentLevel({}, {}, true).Forget();
            // The window is hidden only if the level is really being loaded. Otherwise it has to
            // stay, because the second case still taps its Close.
            if (OrvantaContext::Instance().LoadingService->LoadingInProcess())
                window.Controller()->HideForce();
        };
        window.PlayButton->AddListener({&window, "start", start});
        for (const char* button : taps) player.Tap(button);
        // The level object may be absent, and then only arrival on the main screen counts. While
        // there is one, it must be active, so a level that is just ending does not pass for the
        // next screen.
        player.WaitUntil(
            [&] { return player.Level() ? player.Level()->IsLevelActive() : player.Scene() == "Start"; },
            "the next screen");
        player.Wait(2);
        CHECK(player.Scene() == scene);
    }
}

TEST_CASE("another try is offered when a kitchen's visitors have left") {
    struct Visitors : BaseManager, IKitchenVisitors {
        // The caller gets the promise before the test resolves the member, so both must share one
        // state.
        Engine::Promise<> FinishVisitors() override { return HaveLeft; }
        Engine::Promise<> HaveLeft;
    };
    Session player(Progress::AfterWins(Wins));
    player.Play();
    const auto visitors = std::make_shared<Visitors>();
    player.State().ManagerResolver.AddManager(visitors, nullptr);
    player.Level()->StartCompleteLevelWithRecommendation(BoosterType::BookWorm);
    player.Wait(1);
    // A second has passed since the loss, and the window must still be waiting for the visitors.
    CHECK_FALSE(player.Find<StartLevelWindow>());
    visitors->HaveLeft.Resolve();
    player.WaitFor<StartLevelWindow>();
}

TEST_CASE("the question before leaving lets the player stay or go") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    LevelWindows().TryShowExitConfirmWindow();
    player.Tap("Keep playing");
    player.WaitForNoWindow();
    LevelWindows().TryShowExitConfirmWindow();
    player.Tap("Buttons/Leave");
    // Leaving of one's own will is recorded differently from losing, which the tests above see as
    // LevelLost.
    CHECK(player.State().ProgressController->LastLevelFinishReason == LevelFinishReason::PlayerLeft);
    player.WaitForScene("Start");
}
