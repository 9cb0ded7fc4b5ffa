/*
 * Puts together the menu of a crossword level: a win button that goes through GameLogic, a
 * restart, and three sub groups shared with the phrase level. Unlike that menu, it has no lose
 * button and no font group.
 */
#include "game/debug/cheats/scenes/CrosswordsCheatsGroup.h"

#include "game/debug/cheats/diagnostics/AbTestCheatsSubGroup.h"
#include "game/debug/cheats/progress/LevelCheatsSubGroup.h"
#include "game/debug/cheats/progress/TutorialsSubGroup.h"
#include "game/screens/crossword/GameLogic.h"

namespace Rerorod {

CrosswordsCheatsGroup::CrosswordsCheatsGroup() {
    // Instance is read at the click, not when the menu is built.
    AddButton("Win Level", [] { CrosswordLevel::GameLogic::Instance->Cheat_WinLevel(); });
    AddButton("Restart Level", RestartWordLevel);
    AddGroup<LevelCheatsSubGroup>("Change level cheats");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddGroup<TutorialsSubGroup>("Tutorials");
}

}  // namespace Rerorod
