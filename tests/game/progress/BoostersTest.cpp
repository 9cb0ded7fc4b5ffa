/*
 * Checks the stock of boosters, the scene's manager on top of it and the lot that picks boosters
 * for videos. Stock and manager work on the one GameState that the fixture has started, so what is
 * given through the stock can be used through the manager, and the other way round. Unlocking
 * hangs on progress, which the cases set by finishing a level of a chosen index. Timed boosters
 * are driven by Run and by larger steps of the world's clock.
 */
#include <doctest/doctest.h>

#include "StartedGame.h"
#include "game/config/boosters/RandomBoosterConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "support/Heard.h"

using enum BoosterType;

namespace {

struct BoostersGame : StartedGame {
    // The base has started the state and Manager is already built when this body runs, so the
    // resolver gets a finished object.
    BoostersGame() { State().ManagerResolver.AddManager(Manager, nullptr); }

    static BoostersController& Stock() { return *State().BoostersController; }
    static bool IsActive(BoosterType type) { return State().LevelController->IsBoosterActive(type); }
    // Finishes just the level of index count - 1 and skips those before it: WinLevels(3) finishes
    // index 2, which leaves three levels behind the player. A count of 0 would name index -1.
    static void WinLevels(int32_t count) {
        State().ProgressController->FinishLevel({{"Rido"}, count - 1}, LevelFinishReason::LevelWon);
    }
    // value() throws for a type without info, so a booster missing from the config fails the case
    // here.
    static BoosterInfo InfoOf(BoosterType type) { return Stock().GetBoosterInfo(type).value(); }

    const std::shared_ptr<BoosterManager> Manager =
        std::make_shared<BoosterManager>(std::shared_ptr<CommonWindowsHelper>());
    const Runtime::TimeSpan Minute = Runtime::TimeSpan::FromMinutes(1);
};

}  // namespace

TEST_CASE_FIXTURE(BoostersGame,
                  "a booster is unlocked by its level, with one gift; the cheat unlocks the rest") {
    const BoosterInfo clue = InfoOf(LetterClue);
    // One win short of OpenLevel must still leave the clue locked; the next call moves progress to
    // exactly that level.
    WinLevels(clue.OpenLevel - 1);
    CHECK_FALSE(Stock().IsBoosterUnlocked(LetterClue));
    WinLevels(clue.OpenLevel);
    CHECK(Stock().IsBoosterUnlocked(LetterClue));

    Stock().Cheat_UnlockAllBoosters();
    // The clue was unlocked by its level before the cheat ran, so an amount equal to InitialAmount
    // also shows that its gift has not come twice.
    for (const BoosterInfo& info : Stock().BoosterInfos()) {
        CHECK(Stock().IsBoosterUnlocked(info.Type));
        CHECK(Stock().GetBoosterAmount(info.Type) == info.InitialAmount);
    }
}

TEST_CASE_FIXTURE(BoostersGame, "the stock never goes below zero, and tells only of changes") {
    Heard<BoosterAmountChanged> changes;
    // Adding 0 is silent and adding -1 logs one error; as the log is compared whole, a line for
    // the 0 would fail the check.
    Stock().AddBoosters(BookWorm, 0, "test");
    Stock().AddBoosters(BookWorm, -1, "test");
    CHECK(Log.Take() == Texts{"Error: Invalid 'addBooster' value '-1'"});
    CHECK_FALSE(Manager->TryUseBooster(BookWorm));
    // The stock is 0, so this use can come only from the free one registered for the replay. It
    // leaves the stock alone, and therefore no change is heard.
    Manager->RegisterFreeBoosterForNextReplay({BookWorm});
    CHECK(Manager->TryUseBooster(BookWorm));
    CHECK(Stock().GetBoosterAmount(BookWorm) == 0);
    CHECK(changes.empty());

    // A tutorial tops the stock up to one: the second call adds nothing.
    for (int i = 0; i < 2; ++i) Stock().AddBoostersForTutorial(CandleLight);
    CHECK(Stock().GetBoosterAmount(CandleLight) == 1);
}

TEST_CASE_FIXTURE(BoostersGame, "clues can be used one after the other, other boosters once in a level") {
    // Both start with two. The clue's loop ends after two uses with 0 left, the candle's after one
    // use with 1 left, so there it is the limit of the level that refuses, not the stock.
    for (const auto& [type, uses] : {std::pair{LetterClue, 2}, {CandleLight, 1}}) {
        Stock().AddBoosters(type, 2, "test");
        int used = 0;
        while (Manager->TryUseBooster(type)) ++used;
        CHECK(used == uses);
        CHECK(Stock().GetBoosterAmount(type) == 2 - uses);
    }
    // The loop above has used up the clues, so the next use succeeds through the endless mark
    // alone.
    Manager->SetBoosterAsEndlessForCurrentLevel(LetterClue);
    CHECK(Manager->TryUseBooster(LetterClue));
}

TEST_CASE_FIXTURE(BoostersGame, "an endless booster waits until the player knows it, then runs out") {
    for (int i = 0; i < 2; ++i) Manager->AddEndlessBooster(BookWorm, Minute);
    Manager->UpdateEndlessBoosterUnlock(BookWorm);  // too early: it is locked
    // Ten minutes are far more than the two granted, yet none of the waiting time may be spent
    // while the booster is locked.
    Engine::World::Get().Step(600);
    CHECK_FALSE(Manager->HasBooster(BookWorm));
    CHECK(Manager->GetEndlessBoosterTimeDelta(BookWorm).Minutes() == 2);

    Stock().Cheat_UnlockAllBoosters();
    Stock().SetBoosterPartsAmount(BookWorm, 0, "test");
    Manager->UpdateEndlessBoosterUnlock(BookWorm);
    Stock().AddEndlessBooster(BookWorm, Minute, true);
    Stock().AddEndlessBooster(BookWorm, Minute, false);  // as where no scene has a manager
    // Two waiting minutes and two more make 240 seconds. After 1.5 + 237.5 = 239 the booster still
    // runs; another 2.5 bring it to 241.5, past the end.
    Run(1.5);
    Engine::World::Get().Step(237.5);
    CHECK(Manager->HasBooster(BookWorm));
    Run(2.5);
    CHECK_FALSE(Manager->IsEndlessBoosterActiveOrPending(BookWorm));
}

TEST_CASE_FIXTURE(BoostersGame, "a buyer gets the clues that the shop shows, bonus included") {
    Stock().AddEndlessBooster(ClueBonus, Minute, true);
    // Read with the bonus already active, as the purchase below is. Were the bonus applied in just
    // one of the two places, the stock would differ from the number shown.
    const int32_t shown = Manager->GetBoosterPackCount(LetterClue, false);
    CHECK(shown > InfoOf(LetterClue).PackCount);
    Manager->AddBooster(LetterClue, false);
    CHECK(Stock().GetBoosterAmount(LetterClue) == shown);
    CHECK(Manager->GetBoosterPackPrice(BookWorm, true) == InfoOf(BookWorm).BoosterPrice);
}

TEST_CASE_FIXTURE(BoostersGame, "a temporary booster ends in time, and its timer with the scene") {
    Manager->ActivateTemporaryBooster(CandleLight, QL::TimeDelta::FromSec(1));
    Manager->ActivateTemporaryBooster(BookWorm, QL::TimeDelta::FromSec(3));
    // Two seconds outlast the candle's one but not the book worm's three. The next two reach
    // second 4, and the book worm stays active because its timer went with the managers.
    Run(2);
    CHECK_FALSE(IsActive(CandleLight));
    State().ManagerResolver.ClearAllManagers();
    Run(2);
    CHECK(IsActive(BookWorm));
}

TEST_CASE_FIXTURE(BoostersGame, "the timer of a booster that was ended early leaves the next one alone") {
    Manager->ActivateTemporaryBooster(CandleLight, QL::TimeDelta::FromSec(1));
    Manager->DeactivateBooster(CandleLight);
    // The first timer would be due after one second, in the middle of the run below. It must not
    // end this second use, which has no timer of its own.
    Manager->UseFreeBooster(CandleLight);
    Run(2);
    CHECK(IsActive(CandleLight));
}

TEST_CASE_FIXTURE(BoostersGame, "recommendations follow the stock, and name no locked booster") {
    using Boosters = std::vector<BoosterType>;
    CHECK(Manager->GetStartLevelWindowRecommendedBoosters(true).empty());
    WinLevels(InfoOf(CandleLight).OpenLevel);
    CHECK(Manager->GetLoseLevelBoosterWindowRecommendedBooster() == Boosters{CandleLight});
    WinLevels(InfoOf(BookWorm).OpenLevel);
    CHECK(Manager->GetLoseLevelBoosterWindowRecommendedBooster() == Boosters{BookWorm});
    CHECK(Manager->GetStartLevelWindowRecommendedBoosters(false).empty());
    // By now both boosters are unlocked, but with the stock emptied the start window names just
    // the candle.
    Stock().LooseAllBoosters();
    CHECK(Manager->GetStartLevelWindowRecommendedBoosters(true) == Boosters{CandleLight});
}

TEST_CASE_FIXTURE(BoostersGame,
                  "videos before a level bring what the player lacks first, and only for the first try") {
    RandomBoosterController& lot = *State().RandomBoosterController;
    CHECK_FALSE(lot.IsEnabledRandomBoosterOnCurrentLevel());
    // The global index counts from 1: for level n, WinLevels(n - 1) finishes index n - 2 and makes
    // n - 1, the n-th level, the current one.
    WinLevels(lot.AffectedLevels().front().GlobalLevelIndex - 1);
    CHECK(lot.IsEnabledRandomBoosterOnCurrentLevel());

    Stock().Cheat_UnlockAllBoosters();
    Stock().SetBoosterPartsAmount(BookWorm, 0, "test");
    // Three draws from two candidates: the third adds no duplicate. The book worm, whose parts
    // were just set to 0, comes first although it is listed second.
    for (int i = 0; i < 3; ++i) lot.SelectRandomPreLeveLBooster({CandleLight, BookWorm});
    CHECK(lot.SelectedPreLevelAdBoosters() == std::vector{BookWorm, CandleLight});
    CHECK(lot.SelectedMaxAdBoosters());

    State().ProgressController->CountLevelAttempt(false);
    CHECK_FALSE(lot.IsEnabledRandomBoosterOnCurrentLevel());
}
