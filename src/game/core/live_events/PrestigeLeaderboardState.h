#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/state/BaseState.h"
#include "libs/tournament/TournamentState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct PrestigeLeaderboardState : BaseState {
    Runtime::DateTime LastAutoOpenTime;
    std::optional<std::string> CurrentEventId;
    Runtime::DateTime StartEventTime;
    bool LastEventTimeCompleted = false;
    QL::TournamentState TournamentState;
    std::vector<std::string> ClaimedEventIds;  // the last ones whose place has been paid

    // Where the tournament lay in old saves, until it has been moved.
    bool TournamentStateMigrated = false;
    int32_t CurrentPlayerCups = 0;
    QL::BotsState BotsState;
    std::optional<std::string> CurrentGroup;
    std::optional<std::string> PreviousGroup;
    Runtime::DateTime LastPlayingTime;
    std::vector<int32_t> LastPlaces;

    /// False when that has been done before.
    bool TryTournamentStateMigrate();
};

}  // namespace Rerorod
