#include "game/screens/scene/BaseBackButtonManager.h"

#include "engine/input/Input.h"
#include "engine/objects/Console.h"
#include "engine/tasks/Waits.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "services/Sheet.h"

namespace Rerorod {

BaseBackButtonManager::BaseBackButtonManager() {
    WatchKey(this, _watch.Token()).Forget();
}

// A release lasts for one frame, so none may be left out.
Engine::Task<> BaseBackButtonManager::WatchKey(BaseBackButtonManager* manager,
                                               Engine::CancellationToken token) {
    while (true) {
        co_await Engine::NextFrame();
        if (token.IsCancelled()) co_return;
        if (!Engine::Input::Get().WentUp(Engine::Key::Back) || Services::Sheet::IsShown()) continue;
        const auto tutorials = GameState::TryGetManager<TutorialsManager>();
        if (!tutorials || !tutorials->IsActiveTutorial())
            Engine::Guard([manager] { manager->ForceGoBack(); });
    }
}

bool BaseBackButtonManager::TryGoToBack() {
    WindowManager& windows = WindowManager::Get();
    if (!windows.HasWindows()) return false;
    windows.TryToHideByBackButton();
    return true;
}

}  // namespace Rerorod
