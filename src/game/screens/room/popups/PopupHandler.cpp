#include "game/screens/room/popups/PopupHandler.h"

#include "game/core/state/GameState.h"
#include "game/screens/room/WindowHelperHolder.h"

namespace Rerorod {

std::shared_ptr<WindowHelperHolder> PopupHandler::WindowHelperHolder() {
    return GameState::TryGetManager<Rerorod::WindowHelperHolder>();
}

Engine::Task<> PopupHandler::UntilClosed(Engine::Task<bool> window) {
    co_await window;
}

}  // namespace Rerorod
