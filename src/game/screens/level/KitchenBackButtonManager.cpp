#include "game/screens/level/KitchenBackButtonManager.h"

#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/win/WinWindow.h"

namespace Rerorod {

bool KitchenBackButtonManager::TryGoToBack() {
    const auto top = WindowManager::Get().CurrentWindow();
    if (top && &top->Window()->WindowType() == &Runtime::TypeOf<WinWindow>()) return false;
    if (BaseBackButtonManager::TryGoToBack()) return true;
    const auto level = GameState::TryGetManager<LevelProcessManager>();
    if (level) level->ShowPauseWindow();
    return level != nullptr;
}

}  // namespace Rerorod
