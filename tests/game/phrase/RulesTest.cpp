#include <set>

#include "Phrase.h"
#include "engine/input/Input.h"
#include "game/events/LevelEvents.h"
#include "game/screens/phrase/LettersNumbers.h"
#include "ql/core/EventManager.h"

TEST_CASE("Every letter has a number of its own, in any language, and another one in the next level") {
    const auto cipher = [](const char* language) {
        const LettersNumbers numbers(language);
        std::vector<int> all;
        for (char letter = 'A'; letter <= 'Z'; ++letter) all.push_back(numbers.GetNumber({letter}));
        return all;
    };
    const std::vector<int> first = cipher("en"), second = cipher("ru");
    for (const auto& numbers : {first, second}) {
        const std::set<int> used(numbers.begin(), numbers.end());
        CHECK((used.size() == 26 && *used.begin() == 1 && *used.rbegin() == 26));
    }
    CHECK(first != second);
    CHECK(LettersNumbers("en").GetNumber("a") == -1);
    CHECK_THROWS_AS(LanguageLetters::GetLetters("ru"), Runtime::ArgumentOutOfRangeException);
}

TEST_CASE("Right letters open their cells, and a letter's last cell takes its numbers and its key away") {
    Solver player("Banana pie", "Ba$$$a pi$");
    CHECK(player.Chosen() == 2);
    CHECK(player.DeadKeys() == "BIP");
    CHECK(player.Cell(0).NumberText->Color.A == 0);
    CHECK(player.Cell(1).NumberText->Value == player.Cell(3).NumberText->Value);
    CHECK(player.Key("A").Image->Sprite == player.Key("A").ButtonFoundImage);
    CHECK(player.State().TarvelgameLevelController->CompletionPercent() == doctest::Approx(500.0 / 9));

    player.Press("N");
    CHECK(player.Phrase() == "BAN$$A PI$");
    CHECK(player.Cell(2).State() == LetterState::FoundAndNumbered);

    player.Press("A");
    player.Wait(1.6);
    CHECK(player.DeadKeys() == "ABIP");
    for (const size_t cell : {1, 3, 5}) CHECK(player.Cell(cell).NumberText->Color.A == 0);
    CHECK(player.Cell(2).NumberText->Color.A == 1);

    // Both in one frame: no animation stands in the way of quick fingers.
    for (const char* letter : {"N", "E"})
        Engine::Input::Get().Tap(Player::PlaceOf(player.Key(letter).Owner()));
    player.Wait(0.03);
    CHECK(player.Phrase() == "BANANA PIE");
    CHECK(!player.IsLevelActive());
}

TEST_CASE("A wrong letter is shown for a moment, and cannot be tried again for that number") {
    Solver player("TOOT", "$$$T");
    player.Press("XO");
    CHECK(player.Cell(0).LetterText->Value == "O");
    player.Wait(0.12);  // when the first one's shake would have ended
    CHECK(player.Cell(0).LetterText->Value == "O");
    player.Wait(0.5);
    CHECK(player.Cell(0).LetterText->Value == "");
    CHECK(player.DeadKeys() == "OX");
    CHECK((player.Sees("Mistakes/2/Mark") && !player.Sees("Mistakes/3/Mark")));

    player.Tap("Keyboard/Next");
    CHECK(player.DeadKeys() == "");
    player.Press("O");
    player.Tap("Keyboard/Previous");
    player.Wait(0.3);  // the right key's pulse has ended
    CHECK(player.DeadKeys() == "OX");

    player.Press("Z");
    CHECK(Keyboard::Instance->IsInputBlocked());
    QL::EventManager::Fire(TarvelgameOnRevive{});
    CHECK((!Keyboard::Instance->IsInputBlocked() && player.Mistakes() == 3));
    player.Wait(0.25);
    CHECK(player.Mistakes() == 2);
    CHECK((player.Sees("Mistakes/2/Mark") && !player.Sees("Mistakes/3/Mark")));
}

TEST_CASE("A wrong key is free for the next cell, also when that is chosen in the same frame") {
    Solver player("TOAST", "$$$$T");
    const auto tapTogether = [&](Engine::Component& first, Engine::Component& second) {
        for (Engine::Component* target : {&first, &second})
            Engine::Input::Get().Tap(Player::PlaceOf(target->Owner()));
        player.Wait(1);
    };
    tapTogether(player.Key("X"), player.Cell(1));
    CHECK((player.Chosen() == 1 && player.DeadKeys() == ""));
    tapTogether(player.Key("Y"), player.Key("O"));
    CHECK((player.Chosen() == 2 && player.DeadKeys() == "O"));
    player.Tap(player.Cell(0).Owner());
    CHECK(player.DeadKeys() == "OX");
}

TEST_CASE("A beginner's mistakes do not count") {
    Solver player("TOOT", "$$$T", {.Wins = 1});
    player.TypeWrongLetters(10);
    CHECK((player.Mistakes() == 0 && player.DeadKeys().size() == 10));
    CHECK(!player.Sees("Mistakes"));
    CHECK(player.Sees("Pause"));
}

TEST_CASE("Locks fall when a neighbour opens, across blanks and signs") {
    Solver player("AB, CDE", "$2, $1$");
    player.TapAt(Player::PlaceOf(player.Cell(1).Owner()));
    CHECK(player.Chosen() == 0);
    CHECK((player.Sees("TwoLocks") && player.Cell(1).NumberText->Value.empty()));

    player.Press("A");
    CHECK((player.Phrase() == "A1, $1$" && player.Chosen() == 2));
    player.Press("C");
    CHECK(player.Phrase() == "A$, C$$");
    CHECK(!player.Sees("OneLock"));
    player.Press("DE");
    CHECK((player.IsLevelActive() && player.Chosen() == 1));
    player.Press("B");
    CHECK(!player.IsLevelActive());
}

TEST_CASE("The choice goes round the hidden cells") {
    Solver player("ABCDE", "$B$$E");
    for (const auto& [arrow, expected] :
         {std::pair{"Previous", 3}, {"Next", 0}, {"Next", 2}, {"Previous", 0}}) {
        player.Tap(std::string("Keyboard/") + arrow);
        CHECK(player.Chosen() == expected);
    }

    // A tap just beside a cell is meant for it, unless it lies on another that can be chosen.
    const auto tapNearEdge = [&](size_t cell, size_t towards) {
        player.TapAt(Engine::Lerp(Player::PlaceOf(player.Cell(cell).Owner()),
                                  Player::PlaceOf(player.Cell(towards).Owner()), 0.42f));
        return player.Chosen();
    };
    CHECK(tapNearEdge(4, 3) == 3);
    CHECK(tapNearEdge(2, 3) == 2);

    player.Press("CD");
    player.Tap("Keyboard/Next");
    CHECK(player.Chosen() == -1);
    player.Press("X");
    CHECK(player.Mistakes() == 0);
    player.Tap(player.Cell(0).Owner());
    CHECK((player.Chosen() == 0 && player.Cell(0).HighlightImage->IsActive()));
}

TEST_CASE("By candlelight a known letter comes first, has one key, and opens all its cells") {
    Solver player("XAYAZAW", "$A$$$2$", {.Boosters = {BoosterType::CandleLight}});
    CHECK((player.Chosen() == 3 && player.DeadKeys().size() == 25));
    CHECK((player.Cell(1).BorderHighlightImage->IsActive() &&
           !player.Cell(0).BorderHighlightImage->IsActive()));

    // A shown cell can be chosen, and keeps its own letter after a wrong one.
    player.Tap(player.Cell(1).Owner());
    REQUIRE(player.Chosen() == 1);
    Keyboard::Instance->OnLetterClick.Call("Q");
    player.Wait(0.4);
    CHECK(player.Cell(1).LetterText->Value == "A");

    player.Press("A");
    CHECK((player.Phrase() == "$A$A$A$" && player.Chosen() == 2));
}
