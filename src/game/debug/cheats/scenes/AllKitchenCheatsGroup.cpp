/*
 * Puts together the menu of a phrase level: buttons to win, lose and restart, and then the sub
 * groups. Winning and losing act on the level's own objects, by revealing letters or by adding
 * mistakes, so the field and the keyboard must exist when the buttons are pressed.
 */
#include "game/debug/cheats/scenes/AllKitchenCheatsGroup.h"

#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/state/GameState.h"
#include "game/debug/cheats/diagnostics/AbTestCheatsSubGroup.h"
#include "game/debug/cheats/progress/LevelCheatsSubGroup.h"
#include "game/debug/cheats/progress/LevelFontCheatsSubGroup.h"
#include "game/debug/cheats/progress/TutorialsSubGroup.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"

namespace Rerorod {

AllKitchenCheatsGroup::AllKitchenCheatsGroup() {
    AddButton("Win Level", WinLevel);
    AddButton("Lose Level", LoseLevel);
    AddButton("Restart Level", RestartWordLevel);
    AddGroup<LevelCheatsSubGroup>("Change level cheats");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddGroup<TutorialsSubGroup>("Tutorials");
    AddGroup<LevelFontCheatsSubGroup>("Level Font");
}

// Reveals the letters still missing and skips those already found. It does not itself declare the
// level won.
void AllKitchenCheatsGroup::WinLevel() {
    for (const auto& cell : PhraseField::Instance->Letters) {
        if (!cell->IsFound()) PhraseField::Instance->Cheat_RevealLetter(*cell);
    }
}

void AllKitchenCheatsGroup::LoseLevel() {
    // Makes MaxMistakes calls whatever the count so far, so the mistakes already made need not be
    // read first.
    for (int i = 0; i < TarvelgameLevelController::MaxMistakes; ++i)
        State().TarvelgameLevelController->AddMistake();
    // Input is blocked before the replay flow starts, so that no more letters are typed into the
    // lost level.
    Keyboard::Instance->BlockInput(true);
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->StartReplayFlow();
}

}  // namespace Rerorod
