#include "game/screens/level/pause/ExitLevelConfirmWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ExitLevelConfirmWindow, "Rerorod.Windows.Common.ExitLevelConfirmWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
    type.member("ExitLevelButton", &ExitLevelConfirmWindow::ExitLevelButton);
    type.member("ViewGroup", &ExitLevelConfirmWindow::ViewGroup);
}

void ExitLevelConfirmWindow::Setup() {
    ViewGroup->Setup(CurrentLevelDifficulty());
    ExitLevelButton->RemoveAllAndAddListener({this, &ExitLevelConfirmWindow::OnLeaveLevelButtonClicked});
    Controller()->Show();
}

void ExitLevelConfirmWindow::OnLeaveLevelButtonClicked() {
    Controller()->Hide();
    WindowManager::Get().TryToHideAllWindows();
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->LeaveLevel(false);
}

}  // namespace Rerorod
