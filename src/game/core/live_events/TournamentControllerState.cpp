/*
 * Describes the tournament's state to the runtime: each field is bound to a text name, on top of
 * what the base state describes. The text is independent of the C++ identifier, and a field
 * without a line here stays undescribed.
 */
#include "game/core/live_events/TournamentControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TournamentControllerState, "Rerorod.Core.Controller.State.TournamentControllerState") {
    using State = TournamentControllerState;
    type.base<CascadeEventControllerState>();
    type.member("StartEventTime", &State::StartEventTime);
    type.member("AllowFinishTournament", &State::AllowFinishTournament);
    type.member("TournamentState", &State::TournamentState);
    type.member("LastEventTimeCompleted", &State::LastEventTimeCompleted);
    type.member("AdditionalItemsCount", &State::AdditionalItemsCount);
    type.member("WindowWasShown", &State::WindowWasShown);
    type.member("ClaimedEventIds", &State::ClaimedEventIds);
    type.member("IsLocked", &State::IsLocked);
}

}  // namespace Rerorod
