/*
 * Walks the menus of the real scenes the way a tester would, by their labels. A recursive helper
 * opens a group, presses each row in it, and opens the group again after each press, because a
 * press may have loaded a scene with a fresh, folded menu. The cases cover the main screen, the
 * loading screen and levels, and check that an open menu keeps taps and the back key from the
 * game.
 */
#include <algorithm>

#include "engine/ui/Camera.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/debug/Tester.h"

namespace {

using Labels = std::vector<std::string>;

bool IsFolded(const std::string& label) {
    return label.starts_with("V ");
}

// Cuts the marks off both ends: "V State V" has 9 characters, and the 5 from the third on are
// "State".
std::string GroupName(const std::string& folded) {
    return folded.substr(2, folded.size() - 4);
}

// The walk passes over these rows, since they would change the menu under it; the main screen's
// test presses them at its end.
bool TakesRowsAway(const std::string& label) {
    return label == "Finish active event" || label == "EndPrestige" || label == "Reset All Progress Game";
}

/// Presses every button of a group and of the groups in it. Many lead to a new scene, with a new menu.
void PressEverything(Tester& tester, const Labels& path) {
    // Counted while the group is still folded. If there are 10 buttons now and 14 once it is open,
    // the 4 rows after its heading belong to it. A group that was already open would seem to have
    // none.
    const auto others = std::ssize(Tester::Gui().Buttons());
    tester.Open(path);
    const Labels& buttons = Tester::Gui().Buttons();
    const auto first = std::ranges::find(buttons, "^ " + path.back() + " ^") - buttons.begin() + 1;
    const auto end = first + std::ssize(buttons) - others;
    for (auto index = first; index < end; ++index) {
        const std::string label = buttons.at(static_cast<size_t>(index));
        CAPTURE(label);
        if (IsFolded(label)) {
            Labels deeper = path;
            deeper.push_back(GroupName(label));
            PressEverything(tester, deeper);
        } else if (!TakesRowsAway(label)) {
            // Rows can share a label, so the equal ones before this row are counted and skipped.
            tester.Press(label,
                         static_cast<int>(std::count(buttons.begin(), buttons.begin() + index, label)));
        }
        tester.Settle();
        tester.Open(path);
    }
    // Leaves the group folded, as it was found, so that the caller's rows are back in their
    // places.
    tester.Press("^ " + path.back() + " ^");
}

}  // namespace

TEST_CASE("every button of the main screen's menu can be pressed") {
    const Progress inPrestige = Progress::AfterWins(Tester::EventWins).With([](Rerorod::GameState& state) {
        state.ProgressController->StartPrestige();
    });
    Tester tester(inPrestige, {.ExpectedErrors = {"Test Non-fatal exception"}, .Date = Tester::EventDay});
    tester.Open();
    const Labels rows = Tester::Gui().Buttons();
    // The one is the button that hides the menu.
    CHECK(rows.size() == 1 + 23);
    for (const std::string& row : rows) {
        if (IsFolded(row)) PressEverything(tester, {GroupName(row)});
    }

    tester.Open({"Cascade Event", "Prestige"});
    tester.Press("Test Notifications");
    tester.Press("Finish active event");
    tester.Press("EndPrestige");
    tester.Settle();
    tester.Open({"State"});
    tester.Press("Reset All Progress Game");
    tester.Settle();
    CHECK(Tester::Finished() == 0);
}

TEST_CASE("a scene has its own menu, folded up, and the loading screen has none") {
    Tester tester;
    tester.Open({"State"});
    tester.Press("Restart Game");
    tester.WaitUntil([] { return Tester::Menu() == "Console"; }, "no menu");
    tester.Settle();
    CHECK(Tester::Menu() == "Console|V Show cheats V");
    tester.StartLevel();                               // the taps reach the game again
    // The menu's button lies over the pause button here. The tap unfolds the menu, as the labels
    // below show, and does not reach the game.
    tester.TapAt({100, Engine::ScreenSize().Y - 65});  // over the upper edge of the pause button
    tester.Wait(1);
    CHECK_FALSE(tester.Sees("PauseWindow"));
    CHECK(Tester::Menu() ==
          "^ Hide cheats ^|Enable ads skipping|Win Level|Lose Level|Restart Level|V Change level cheats V|V "
          "A/B Tests V|V Tutorials V|V Level Font V");
    for (const char* group : {"A/B Tests", "Tutorials", "Level Font"}) PressEverything(tester, {group});
}

TEST_CASE("behind an open menu the game does not hear of the back key") {
    Tester tester;
    tester.StartLevel();
    for (const auto& [open, close] :
         {std::pair{"V Show cheats V", "^ Hide cheats ^"}, {"Console", "Close console"}}) {
        CAPTURE(open);
        tester.Press(open);
        tester.PressBack();
        tester.Wait(1);
        CHECK_FALSE(tester.Sees("PauseWindow"));
        tester.Press(close);
    }
    // With both menus closed the same key opens the window, so it was the menus that held it back.
    tester.PressBack();
    tester.WaitFor("PauseWindow");
}

TEST_CASE("a level is restarted, won and skipped from its menu") {
    bool isCrossword = false;
    SUBCASE("a phrase") {}
    SUBCASE("a crossword") {
        isCrossword = true;
    }
    Tester tester(Progress::AfterWins(5),
                  {.Arguments = {"--flag", isCrossword ? "new_gameplay=true" : "new_gameplay=false"}});
    tester.StartLevel();
    tester.Open();
    CHECK(Tester::Gui().Buttons().size() == 1 + (isCrossword ? 6 : 8));

    tester.Press("Restart Level");
    // No scene is there right after the press, so the puzzle that is awaited next is the new
    // attempt and not the old one.
    CHECK(tester.Scene().empty());
    tester.WaitForPuzzle();
    CHECK(Tester::Finished() == 5);

    tester.Open();
    tester.Press("Win Level");
    // A second press while the win is under way must not count as another level: 5 becomes 6, not
    // 7.
    tester.Press("Win Level");
    tester.WaitFor("WinWindow");
    CHECK(Tester::Finished() == 6);

    tester.Open({"Change level cheats"});
    // Two more levels on top of the 6 make 8, and the game goes to the start screen.
    tester.Enter("Advance\nlevels", "2");
    tester.WaitForScene("Start");
    CHECK(Tester::Finished() == 8);
}

TEST_CASE("a phrase is lost from its menu, whatever mistakes were made") {
    Tester tester(Progress::AfterWins(5));
    tester.StartLevel();
    tester.TypeWrongLetters(2);
    tester.Open();
    tester.Press("Lose Level");
    // Two mistakes are already made, and the cheat fills them up to 3 instead of adding 3.
    CHECK(Tester::State().TarvelgameLevelController->Mistakes() == 3);
    tester.WaitFor("Give up");
}
