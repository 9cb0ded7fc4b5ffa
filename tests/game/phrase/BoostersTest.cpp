#include <algorithm>

#include "Phrase.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/effects/BoosterEffectItemView.h"
#include "game/screens/phrase/BoosterEffectController.h"

static int HiddenCells() {
    return static_cast<int>(std::ranges::count(Solver::Phrase(), '$'));
}

TEST_CASE("A clue opens the chosen cell when its picture lands; meanwhile nothing can be touched") {
    Solver player("CLUE", "$1U$");
    player.Tap("Clue");
    player.TapAt(Player::PlaceOf(player.Key("X").Owner()));
    player.Wait(1.1);
    CHECK((player.Phrase() == "$1U$" && player.Mistakes() == 0 && player.Clues() == 2));
    player.Wait(0.2);
    CHECK(player.Phrase() == "C$U$");
    player.WaitForPuzzle();
    CHECK((player.Chosen() == 1 && player.Sees("x2") && !player.Find<BoosterEffectItemView>()));

    SUBCASE("one that cuts another short leaves no picture behind") {
        player.Tap("Clue");
        player.Wait(0.5);
        GameState::TryGetManager<BoosterManager>()->TryUseBooster(BoosterType::LetterClue);
        player.WaitForPuzzle();
        CHECK((HiddenCells() == 1 && !player.Find<BoosterEffectItemView>()));
    }
    SUBCASE("it finds a cell when none is chosen, and is given back when none is left") {
        player.Press("L");
        player.Tap("Keyboard/Next");
        REQUIRE(player.Chosen() == -1);
        player.Tap("Clue");
        player.WaitUntil([] { return !Puzzler::IsLevelActive(); }, "the win");
        GameState::TryGetManager<BoosterManager>()->TryUseBooster(BoosterType::LetterClue);
        CHECK(player.Clues() == 1);
    }
}

TEST_CASE("No clue wins a level behind the player's back once the last mistake is made") {
    Solver player("CLUE", "$LUE");
    player.Press("XYZ");
    player.Tap("Clue");
    player.WaitFor("ReplayWindow");
    player.Wait(2);
    CHECK((player.Phrase() == "$LUE" && player.Clues() == 3));
}

TEST_CASE("By candlelight a clue opens the twins too, locked or not") {
    Solver player("ABACA", "$$2$$", {.Boosters = {BoosterType::CandleLight}});
    player.Tap("Clue");
    player.WaitForPuzzle();
    CHECK(player.Phrase() == "A$A$A");
}

TEST_CASE("The bookworm opens a letter that is new to the player first") {
    Solver player("AAAAAAAAQ", "A$$$$$$$$", {.Boosters = {BoosterType::BookWorm}});
    CHECK(!player.Field().IsInit());
    player.WaitUntil([] { return HiddenCells() == 7; }, "the first letter");
    CHECK(player.Phrase().back() == 'Q');
    player.Wait(0.35);
    CHECK(HiddenCells() == 6);
    player.WaitForPuzzle();
    player.Wait(0.1);
    CHECK((HiddenCells() == 5 && player.Field().IsInit() && player.Chosen() >= 0));
}

TEST_CASE("An endless clue costs nothing while its time runs") {
    Solver player("CLUE", "$$$$");
    GameState::TryGetManager<BoosterManager>()->AddEndlessBooster(BoosterType::LetterClue,
                                                                  Runtime::TimeSpan::FromMinutes(2));
    player.Tap("Clue");
    player.WaitForPuzzle();
    CHECK((player.Clues() == 3 && player.Phrase() == "C$$$" && player.Sees("1m 5") && player.Sees("∞")));
    player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    player.Wait(1.1);
    CHECK((player.Sees("x3") && !player.Sees("Clue/Timer")));
}

TEST_CASE("A cell that is a booster's target spends a clue on the first tap only") {
    Solver player("CLUE", "$$U$");
    std::string spentOn;
    player.Cell(3).BecomeBoosterTarget([&](LetterItem& cell) { spentOn += cell.Letter; });
    for (int taps = 0; taps < 2; ++taps) {
        player.Tap(player.Cell(3).Owner());
        player.WaitForPuzzle();
    }
    CHECK((spentOn == "E" && player.Clues() == 2 && player.Chosen() == 3));
}
