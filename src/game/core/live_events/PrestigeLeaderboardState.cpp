#include "game/core/live_events/PrestigeLeaderboardState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardState, "Rerorod.Core.Controller.Progress.PrestigeLeaderboardState") {
    using State = PrestigeLeaderboardState;
    type.base<BaseState>();
    type.member("LastAutoOpenTime", &State::LastAutoOpenTime);
    type.member("CurrentEventId", &State::CurrentEventId);
    type.member("StartEventTime", &State::StartEventTime);
    type.member("LastEventTimeCompleted", &State::LastEventTimeCompleted);
    type.member("TournamentState", &State::TournamentState);
    type.member("TournamentStateMigrated", &State::TournamentStateMigrated);
    type.member("CurrentPlayerCups", &State::CurrentPlayerCups);
    type.member("BotsState", &State::BotsState);
    type.member("CurrentGroup", &State::CurrentGroup);
    type.member("PreviousGroup", &State::PreviousGroup);
    type.member("LastPlayingTime", &State::LastPlayingTime);
    type.member("LastPlaces", &State::LastPlaces);
    type.member("ClaimedEventIds", &State::ClaimedEventIds);
}

bool PrestigeLeaderboardState::TryTournamentStateMigrate() {
    if (TournamentStateMigrated) return false;
    TournamentState = {CurrentPlayerCups, BotsState,       CurrentGroup,
                       PreviousGroup,     LastPlayingTime, LastPlaces};
    TournamentStateMigrated = true;
    return true;
}

}  // namespace Rerorod
