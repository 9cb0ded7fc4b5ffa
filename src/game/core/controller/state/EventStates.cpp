/*
 * Describes the records of events, promotions and the rating request to the runtime, so that their
 * fields can be reached by name. Each block ties a struct to a full type name, then lists its base
 * and its members. The names are plain strings: renaming a field in C++ does not change them, and
 * a new field stays out of the description until it gets a line here.
 */
#include "game/core/controller/state/EventStates.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CascadeEventControllerState, "Rerorod.Core.Controller.State.CascadeEventControllerState")
{
    using State = CascadeEventControllerState;
    type.base<BaseState>();
    type.member("CascadeEventSystemStateRaw", &State::CascadeEventSystemStateRaw);
    type.member("PendingItems", &State::PendingItems);
    type.member("CacheVer", &State::CacheVer);
    type.member("IsVisiblyStarted", &State::IsVisiblyStarted);
}

DESCRIBE(TournamentControllerState, "Rerorod.Core.Controller.State.TournamentControllerState")
{
    using State = TournamentControllerState;
    // The base is the cascade event record, not BaseState directly. Its four members come in
    // through that base, followed by those of BaseState, so they must not be listed again here.
    type.base<CascadeEventControllerState>();
    type.member("StartEventTime", &State::StartEventTime);
    type.member("AllowFinishTournament", &State::AllowFinishTournament);
    type.member("TournamentState", &State::TournamentState);
    type.member("LastEventTimeCompleted", &State::LastEventTimeCompleted);
    type.member("AdditionalItemsCount", &State::AdditionalItemsCount);
    type.member("WindowWasShown", &State::WindowWasShown);
}

// The type name says Progress where most of its neighbours say State. Names are matched as text,
// so it should not be adjusted to look like the others.
DESCRIBE(PrestigeLeaderboardState, "Rerorod.Core.Controller.Progress.PrestigeLeaderboardState")
{
    using State = PrestigeLeaderboardState;
    type.base<BaseState>();
    type.member("LastAutoOpenTime", &State::LastAutoOpenTime);
    type.member("CurrentEventId", &State::CurrentEventId);
    type.member("StartEventTime", &State::StartEventTime);
    type.member("LastEventTimeCompleted", &State::LastEventTimeCompleted);
    type.member("TournamentState", &State::TournamentState);
    // From here down to LastPlaces lies the older layout, described next to TournamentState so
    // that saves in either form can be read. Without these lines, the data of a save that has not
    // been moved yet would be lost.
    type.member("TournamentStateMigrated", &State::TournamentStateMigrated);
    type.member("CurrentPlayerCups", &State::CurrentPlayerCups);
    type.member("BotsState", &State::BotsState);
    type.member("CurrentGroup", &State::CurrentGroup);
    type.member("PreviousGroup", &State::PreviousGroup);
    type.member("LastPlayingTime", &State::LastPlayingTime);
    type.member("LastPlaces", &State::LastPlaces);
}

// This type name has no State segment before the struct's name, unlike the rating record below.
DESCRIBE(CrossPromoControllerState, "Rerorod.Core.Controller.CrossPromoControllerState")
{
    using State = CrossPromoControllerState;
    type.base<BaseState>();
    // Described as optional text, so this layer does not look into the promotion system's own
    // format.
    type.member("CrossPromoSystemState", &State::CrossPromoSystemState);
    type.member("LastPromoShownDate", &State::LastPromoShownDate);
    type.member("LastPromoId", &State::LastPromoId);
    type.member("CacheVer", &State::CacheVer);
}

DESCRIBE(RateDialogControllerState, "Rerorod.Core.Controller.State.RateDialogControllerState")
{
    using State = RateDialogControllerState;
    type.base<BaseState>();
    type.member("IsRated", &State::IsRated);
    type.member("ShownTriggers", &State::ShownTriggers);
    type.member("LastRateWindowShowLevelIndex", &State::LastRateWindowShowLevelIndex);
}

}  // namespace Rerorod
