/*
 * Finds the window helper of the running scene: CommonHelper prefers the room's and falls back to
 * the level's, while RoomHelper looks up the holder among the managers and gives null without one.
 */
#include "game/screens/room/WindowHelperHolder.h"

#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/room/MetaWindowsHelper.h"

namespace Rerorod {

std::shared_ptr<CommonWindowsHelper> WindowHelperHolder::CommonHelper() const {
    if (WindowsHelper) return WindowsHelper;
    return KitchenWindowsHelper;
}

std::shared_ptr<MetaWindowsHelper> WindowHelperHolder::RoomHelper() {
    const auto holder = GameState::TryGetManager<WindowHelperHolder>();
    return holder ? holder->WindowsHelper : nullptr;
}

}  // namespace Rerorod
