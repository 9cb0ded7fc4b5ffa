#include "Phrase.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "game/screens/phrase/tutorials/TutorialsManager.h"

static std::string Lesson() {
    const auto lesson = PhraseLevel::TutorialsManager::Instance->CurrTutorial;
    return lesson ? lesson->Name() : "";
}

TEST_CASE("A newcomer is led through the first phrase, and only what is asked for reacts") {
    Player player;
    player.WaitFor("Welcome");
    CHECK((!player.Sees("Pause") && !player.Sees("Clue") && !player.Sees("Mistakes")));
    const Engine::Vector2 place = Player::PlaceOf(player.Find<LevelTutorial>()->TapTarget->Owner());
    for (int click = 0; click < 2; ++click) player.TapAt(place);
    player.WaitFor("Here <b>E</b> is number <b>" + Solver::Cell(0).NumberText->Value + "</b>");
    player.Tap("TapTarget");

    player.TapAt(Player::PlaceOf(Solver::Cell(4).Owner()));
    player.TapAt(Player::PlaceOf(Solver::Key("S").Owner()));
    CHECK((Solver::Phrase() == "EA$Y $S PI$" && !player.Sees("Cursor")));
    player.WaitFor("Cursor");
    player.Tap(Solver::Cell(8).Owner());
    CHECK(Solver::DeadKeys().size() == 25);
    player.Tap(Solver::Key("E").Owner());
    player.WaitFor("Which letter is number");
    CHECK(Solver::DeadKeys() == "EIPY");

    player.Tap(Solver::Key("X").Owner());
    player.Wait(0.5);
    CHECK(!player.Sees("Praise"));
    player.Tap(Solver::Key("S").Owner());
    player.WaitFor("Praise");
    player.Tap(Solver::Key("A").Owner());
    CHECK((Lesson() == "" && !Puzzler::IsLevelActive()));
}

TEST_CASE("A first phrase without a pair to teach with can be played all the same") {
    Solver player("ABC", "A$$", {.Wins = 0});
    player.Wait(0.2);
    CHECK(Lesson() == "");
    player.SolveLevel();
}

TEST_CASE("Each level begins with one lesson at most, and each lesson comes once") {
    Puzzler player(PhraseLevelXml("ABCDE", "$2$1$", "The alphabet"), {.NeedsLessons = true});
    for (const std::string name : {"mistackes_intro", "hint", "lockedLevel_1", "lockedLevel_2"}) {
        player.WaitFor("TapTarget");
        CHECK(Lesson() == "tarvel_hint_" + name);
        CHECK(!Solver::Cell(0).HighlightImage->IsActive());
        player.Tap("TapTarget");
        CHECK((Lesson() == "" && Solver::Cell(0).HighlightImage->IsActive() && player.Sees("The alphabet")));
        Puzzler::Enter(player);
    }
    CHECK(Lesson() == "");

    player.TypeWrongLetters(1);
    player.WaitFor("Not this one");
    player.Tap("TapTarget");
    player.WaitFor("You can see your mistakes");
    player.Tap("TapTarget");
    player.TypeWrongLetters(1);
    CHECK((Lesson() == "" && Solver::Mistakes() == 2));

    // The locks are gone by the time the lesson looks for one.
    player.TypeRightLetters(2);
    auto& lessons = *PhraseLevel::TutorialsManager::Instance;
    lessons.StartTutorial(*lessons.TutorialLockedLetter2);
    player.Wait(0.2);
    CHECK((Lesson() == "" && Solver::Field().CurrSelectedLetter->HighlightImage->IsActive()));
}
