#pragma once

#include "game/core/environment/SessionControllerState.h"
#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// Counts how often the player has come. A session begins with each load of the save: at the program's start,
/// and when the save is replaced. Times are those of the game's clock.
class SessionController : public StateController<SessionControllerState> {
public:
    using StateController::StateController;

    /// Sessions are counted from 1.
    int32_t SessionId() const { return _state->CurrentSessionId; }
    bool HasPreviousSession() const { return SessionId() > 1; }
    Runtime::DateTime SessionStartTime() const { return _state->CurrentSessionStartTime; }
    /// In the first session, its own start.
    Runtime::DateTime PrevSessionStartTime() const { return _state->PreviousSessionStartTime; }
    Runtime::DateTime InstallDate() const { return _state->InstallDate; }

    void PostLoad() override;
};

}  // namespace Rerorod
