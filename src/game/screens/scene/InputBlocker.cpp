#include "game/screens/scene/InputBlocker.h"

#include "game/core/windows/WindowManager.h"

namespace Rerorod {

void InputBlocker::TryBlockInput(InputBlockSource source) {
    _activeSources.insert(source);
    WindowManager::Get().SetScreenBlock(true);
}

void InputBlocker::TryUnblockInput(InputBlockSource source) {
    _activeSources.erase(source);
    if (_activeSources.empty()) ForceUnblock();
}

void InputBlocker::ForceUnblock() {
    _activeSources.clear();
    WindowManager::Get().SetScreenBlock(false);
}

}  // namespace Rerorod
