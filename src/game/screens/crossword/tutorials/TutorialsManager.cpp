#include "game/screens/crossword/tutorials/TutorialsManager.h"

#include <utility>

#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/screens/crossword/tutorials/TutorialFirstLevel.h"
#include "game/screens/crossword/tutorials/TutorialInLevelBooster.h"
#include "game/screens/crossword/tutorials/TutorialShuffleButton.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "runtime/Describe.h"

namespace Rerorod::CrosswordLevel {

DESCRIBE(TutorialsManager, "Rerorod.CrosswordLevel.Tutorials.TutorialsManager") {
    type.base<Engine::Component>();
    type.member("TutorialFirstLevel", &TutorialsManager::TutorialFirstLevel);
    type.member("TutorialInLevelBooster", &TutorialsManager::TutorialInLevelBooster);
    type.member("TutorialShuffleButton", &TutorialsManager::TutorialShuffleButton);
}

void TutorialsManager::TryToStartTutorial(int32_t levelIndex) {
    if (GameState::Instance().ProgressController->IsPrestigeRunning()) return;
    const std::pair<int32_t, Engine::Ref<LevelTutorial>> lessons[] = {
        {0, TutorialFirstLevel}, {2, TutorialInLevelBooster}, {4, TutorialShuffleButton}};
    for (const auto& [level, tutorial] : lessons) {
        if (levelIndex == 0) tutorial->ResetShown();
        if (levelIndex == level && !tutorial->WasShown()) CurrTutorial = tutorial->Start(*this);
    }
}

}  // namespace Rerorod::CrosswordLevel
