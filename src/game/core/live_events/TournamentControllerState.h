#pragma once

#include "game/core/live_events/CascadeEventControllerState.h"
#include "libs/tournament/TournamentState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct TournamentControllerState : CascadeEventControllerState {
    Runtime::DateTime StartEventTime;
    bool AllowFinishTournament = false;
    QL::TournamentState TournamentState;
    bool LastEventTimeCompleted = false;
    int32_t AdditionalItemsCount = 0;
    bool WindowWasShown = false;
    std::vector<std::string> ClaimedEventIds;  // the last ones whose place has been paid
    /// The player had not found the way in when the calendar last told. Older saves do not know: who has
    /// items there counts as in.
    bool IsLocked = false;
};

}  // namespace Rerorod
