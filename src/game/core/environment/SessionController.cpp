/*
 * Opens a session after a load, moving the old start time to the previous one.
 */
#include "game/core/environment/SessionController.h"

#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"

namespace Rerorod {

void SessionController::PostLoad() {
    StateController::PostLoad();
    // The flag keeps a repeated call from counting the same session twice.
    if (std::exchange(_state->IsSessionStarted, true)) return;

    const Runtime::DateTime now = Owner.TimeController->InterpolatedTime();
    const Runtime::DateTime previous = std::exchange(_state->CurrentSessionStartTime, now);
    if (Owner.IsFirstSession) _state->InstallDate = now;
    // MinValue means that no earlier start was stored.
    _state->PreviousSessionStartTime = previous == Runtime::DateTime::MinValue() ? now : previous;
    ++_state->CurrentSessionId;
}

}  // namespace Rerorod
