#include "game/screens/level/win/ClearedByWin.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/windows/WindowController.h"
#include "game/events/WindowEvents.h"
#include "game/screens/level/win/WinWindow.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ClearedByWin, "Rerorod.Level.UI.ClearedByWin") {
    type.base<Engine::Component>();
}

void ClearedByWin::OnCreate() {
    QL::EventManager::Subscribe<WindowShow>(this, {this, &ClearedByWin::OnWindowShow});
}

void ClearedByWin::OnWindowShow(const WindowShow& event) {
    if (event.WindowController->Owner().GetComponent<WinWindow>())
        Owner().GetOrAddComponent<Engine::CanvasGroup>()->Alpha = 0;
}

}  // namespace Rerorod
