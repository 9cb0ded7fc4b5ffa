/*
 * Opens the rating window on demand, through its manager; where no such manager is found, a press
 * does nothing.
 */
#include "game/debug/cheats/system/RateWindowCheatGroup.h"

#include <limits>

#include "game/core/state/GameState.h"
#include "game/screens/room/rating/RateDialogManager.h"

namespace Rerorod {

RateWindowCheatGroup::RateWindowCheatGroup() {
    AddButton("Force show dialogue window", [] {
        if (const auto rating = GameState::TryGetManager<RateDialogManager>()) rating->DebugShowRateWindow();
    });
}

}  // namespace Rerorod
