#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Polyline.h"
#include "engine/ui/Text.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ProgressController.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "game/screens/crossword/grid/RidoOpenEffectItemView.h"
#include "game/screens/crossword/grid/WordsArea.h"
#include "game/screens/crossword/tutorials/TutorialFirstLevel.h"
#include "game/screens/crossword/tutorials/TutorialsManager.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "game/screens/crossword/wheel/InputFieldLetter.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Text.h"
#include "support/Puzzles.h"

using namespace Rerorod;

namespace {

const std::string Level =
    R"(<level grid_width="4" grid_height="3" visual="GARDEN"><letters value="stop"/><words>
    <rido text="stop" row="1" column="1" direction="Horizontal" opened_letters="2"/>
    <rido text="POT" row="1" column="4" direction="Vertical"/>
    <rido text="SOP" row="1" column="1" direction="Vertical"/></words></level>)";

CrosswordLevel::GameLogic& Logic() {
    return *CrosswordLevel::GameLogic::Instance;
}

/// Row by row; "_" is a closed cell, "." none.
std::string Grid() {
    std::string text;
    for (size_t row = 0; row < Logic().LevelMap.at(0).size(); ++row) {
        text += row == 0 ? "" : " ";
        for (const auto& column : Logic().LevelMap) {
            const LetterStateInfo& cell = column[row]->LetterStateInfo;
            text += cell.Letter == 0 ? '.' : cell.Opened ? static_cast<char>(cell.Letter) : '_';
        }
    }
    return text;
}

std::string Wheel(const Player& player) {
    std::string letters;
    for (const auto& button : player.Find<InputField>()->LetterButtons())
        letters += static_cast<char>(button->Letter);
    return letters;
}

std::string DrawnWord(const Player& player) {
    std::string word;
    for (const auto& text : Engine::World::Get().FindComponents<Engine::Text>()) {
        if (text->Owner().Parent()->Name == "Pill") word += text->Value;
    }
    return player.Sees("Word/Pill") ? word : "";
}

bool HasLesson() {
    return static_cast<bool>(CrosswordLevel::TutorialsManager::Instance->CurrTutorial);
}

}  // namespace

TEST_CASE("Words open as their letters land, and the last one wins") {
    Puzzler player(Level);
    CHECK(Grid() == "_T__ _.._ _.._");
    CHECK(Logic().CurrentVisualVariant()->Name == "garden");

    player.DrawWord("TOPS");
    CHECK(DrawnWord(player) == "");
    player.DrawWord("POT");
    CHECK(Grid() == "_T__ _.._ _.._");
    player.Wait(0.27);
    CHECK(Grid() == "_T_P _.._ _.._");

    player.DrawWord("SOP");  // cuts the flight short
    CHECK(Grid() == "_T_P _..O _..T");
    player.Wait(0.7);
    player.DrawWord("POT");  // right again, but nothing flies
    CHECK(!player.Find<RidoOpenEffectItemView>());
    CHECK(GameState::TryGetManager<LevelProcessManager>()->RidoAttemptsCount() == 4);

    player.DrawWord("STOP");
    player.Wait(0.9);
    CHECK((Grid() == "STOP O..O P..T" && player.IsLevelActive()));
    player.Wait(0.4);
    CHECK(!player.IsLevelActive());
}

TEST_CASE("The wheel follows the finger") {
    Puzzler player(Level);
    Engine::Input& input = Engine::Input::Get();
    const auto place = [&](size_t index) {
        return Player::PlaceOf(player.Find<InputField>()->LetterButtons().at(index)->Owner());
    };
    const auto slideTo = [&](Engine::Vector2 pixel) {
        input.Move(pixel);
        player.Wait(0.03);
        return DrawnWord(player);
    };

    // In the corner of a letter's square, outside its circle
    input.Press(place(0) + Engine::Vector2{1, 1} * ((place(0) - place(2)).Length() * 0.16f));
    CHECK(slideTo(place(1)) == "");
    input.Release();

    const auto color = [&] { return player.Find<InputField>()->LetterButtons().at(0)->Text->Color; };
    const Engine::Color dark = color();
    input.Press(place(0));
    player.Wait(0.1);
    CHECK((color() != dark && color() != Engine::Color::White()));
    player.Wait(0.3);
    CHECK(color() == Engine::Color::White());
    for (const auto& [letter, word] : {std::pair{1, "ST"}, {2, "STO"}, {0, "STO"}, {1, "ST"}, {3, "STP"}})
        CHECK(slideTo(place(static_cast<size_t>(letter))) == word);
    CHECK(player.Find<Engine::Polyline>()->Points.size() == 3);
    for (const Engine::Vector2 second :
         {place(0), place(2), Player::PlaceOf(player.Find<ShuffleButtonHolder>()->Owner())}) {
        input.Press(second, 1);
        input.Move(place(2), 1);
        input.Release(1);
        player.Wait(0.03);
        CHECK(DrawnWord(player) == "STP");
    }
    input.Release();
    player.Wait(0.1);
    CHECK((Wheel(player) == "STOP" && DrawnWord(player) == "" && !player.Sees("Wheel/Line")));

    // A word that begins in the very frame of a shuffle has the new letters, and a shuffle that was pressed
    // before it does not change them under the finger.
    const Engine::Vector2 shuffle = Player::PlaceOf(player.Find<ShuffleButtonHolder>()->Owner());
    input.Tap(shuffle);
    input.Press(shuffle, 1);
    input.Press(place(0));
    slideTo(place(1));
    const std::string shuffled = Wheel(player);
    CHECK((shuffled != "STOP" && std::ranges::is_permutation(shuffled, std::string("STOP"))));
    input.Release(1);
    CHECK(slideTo(place(2)) == shuffled.substr(0, 3));
    CHECK(Wheel(player) == shuffled);
    input.Release();
    player.Wait(0.1);
    player.SolveLevel();
}

TEST_CASE("Whoever leaves while the last word still flies has won") {
    Puzzler player(Level);
    for (const char* word : {"STOP", "POT", "SOP"}) player.DrawWord(word);
    REQUIRE(player.IsLevelActive());
    SUBCASE("by the pause window") {
        player.PressBack();
        player.Tap("Leave level");
        player.WaitFor("WinWindow");
    }
    SUBCASE("by closing the game") {
        player.Restart();
    }
    SUBCASE("for another app, and does not come back") {
        player.Leave();
        player.Kill();
    }
    CHECK(player.State().ProgressController->TotalLevels() == 9);
}

TEST_CASE("A clue opens the cell that was tapped, or else any, and is given back when all are open") {
    Puzzler player(Level, {.Arguments = {"--platform=desktop"}});
    player.Tap(Logic().GetLetterItemByPosition(3, 2)->Owner());
    player.Tap("Clue");
    player.WaitForPuzzle();
    CHECK(Grid() == "_T__ _.._ _..T");
    player.Tap("Clue");
    player.WaitForPuzzle();
    CHECK(std::ranges::count(Grid(), '_') == 5);

    Logic().Cheat_WinLevel();
    player.Tap("Clue");
    CHECK(player.Clues() == 1);
}

TEST_CASE("A clue is not spent on a cell that a flying word is about to open") {
    Puzzler player(Level);
    player.Tap(Logic().GetLetterItemByPosition(3, 2)->Owner());
    player.DrawWord("POT");
    player.Tap("Clue");
    player.WaitForPuzzle();
    CHECK(std::ranges::count(Grid(), '_') == 3);  // of seven
}

TEST_CASE("The first crossword teaches the wheel, the third the clue, the fifth shuffling") {
    Launch launch;
    launch.Arguments = {"--flag=new_gameplay=true"};
    Player player({}, launch);
    player.WaitFor("First/Hand");
    CHECK(!player.Sees("Shuffle"));
    player.DrawWord("TEA");  // not yet
    player.Wait(1);
    CHECK(Grid().find('T') == std::string::npos);

    player.DrawWord("EAT");
    player.WaitFor("another word");
    CHECK(player.Find<TutorialFirstLevel>()->Step1.CanvasGroup->Alpha == 1);  // it does not fade in
    CHECK(!player.Sees("Second/Hand"));
    player.WaitFor("Second/Hand");
    player.DrawWord("TEA");
    player.Wait(1);
    CHECK(!HasLesson());

    for (const auto& [index, words] : {std::pair{2, "This clue opens"}, {4, "Mix the letters"}}) {
        player.State().ProgressController->Cheat_SetLevel(
            {{"Rido"}, index, LevelHandlerType::CrosswordRegular});
        Puzzler::Enter(player);
        player.WaitFor(words);
        const std::string before = Wheel(player);
        player.Tap("TapTarget");
        CHECK((Wheel(player) != before) == (index == 4));
        Puzzler::Enter(player);
        CHECK(!HasLesson());
    }
}

TEST_CASE("The crosswords that ship fit the sheet and can be won") {
    Launch launch;
    launch.Arguments = {"--flag=new_gameplay=true", "--flag=advertisement=false"};
    Player player(Progress::AfterWins(1), launch);
    const auto config =
        player.State().BalanceController->TryGetCrosswordsLevelsConfig(LevelHandlerType::CrosswordRegular);
    const auto largest =
        std::ranges::max_element(config->Levels, {}, [](const auto& level) { return level.Words.size(); });

    PlayShippedLevels(player, largest->Id.LevelIndex, [&] {
        player.Wait(0.1);
        const Engine::Rect sheet = player.Find<WordsArea>()->Owner().Parent()->Transform.WorldRect();
        CHECK(sheet.Contains(Logic().LevelMap.front().front()->Owner().Transform.WorldRect().Min()));
        CHECK(sheet.Contains(Logic().LevelMap.back().back()->Owner().Transform.WorldRect().Max()));
    });
}
