/*
 * Checks a window once a frame until it is no longer suspended, then hides it, in a task that
 * nobody awaits.
 */
#include "game/core/windows/HideWhenOnTop.h"

#include "engine/tasks/Waits.h"
#include "game/core/windows/WindowController.h"

namespace Rerorod {

static Engine::Task<> HideAfterSuspension(Engine::Ref<WindowController> window) {
    const Engine::Promise<bool> closed = window->Closed();
    while (!closed.IsSettled() && window->IsSuspended()) co_await Engine::NextFrame();
    // The window may have closed by other means during the wait.
    if (!closed.IsSettled()) window->Hide();
}

void HideWhenOnTop(const Engine::Ref<WindowController>& window) {
    HideAfterSuspension(window).Forget();
}

}  // namespace Rerorod
