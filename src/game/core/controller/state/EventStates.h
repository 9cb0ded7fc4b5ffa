#pragma once

#include "game/core/live_events/TournamentState.h"
#include "game/core/state/BaseState.h"
#include "runtime/OrderedSet.h"

/// Live events, promotions and the request for a rating.
namespace Rerorod {

struct CascadeEventControllerState : BaseState {
    std::optional<std::string> CascadeEventSystemStateRaw;  // the event system's own text
    int32_t PendingItems = 0;
    int32_t CacheVer = 0;  // of the event's pictures
    bool IsVisiblyStarted = false;
};

struct TournamentControllerState : CascadeEventControllerState {
    Runtime::DateTime StartEventTime;
    bool AllowFinishTournament = false;
    QL::TournamentState TournamentState;
    bool LastEventTimeCompleted = false;
    int32_t AdditionalItemsCount = 0;
    bool WindowWasShown = false;
};

struct PrestigeLeaderboardState : BaseState {
    Runtime::DateTime LastAutoOpenTime;
    std::optional<std::string> CurrentEventId;
    Runtime::DateTime StartEventTime;
    bool LastEventTimeCompleted = false;
    QL::TournamentState TournamentState;

    // Where the tournament lay in old saves, until it has been moved.
    bool TournamentStateMigrated = false;
    int32_t CurrentPlayerCups = 0;
    QL::BotsState BotsState;
    std::optional<std::string> CurrentGroup;
    std::optional<std::string> PreviousGroup;
    Runtime::DateTime LastPlayingTime;
    std::vector<int32_t> LastPlaces;
};

struct CrossPromoControllerState : BaseState {
    std::optional<std::string> CrossPromoSystemState;  // the promotion system's own text
    Runtime::DateTime LastPromoShownDate;
    std::optional<std::string> LastPromoId;
    int32_t CacheVer = 0;  // of the promotions' pictures
};

struct RateDialogControllerState : BaseState {
    bool IsRated = false;
    Runtime::OrderedSet<std::string> ShownTriggers;
    int32_t LastRateWindowShowLevelIndex = 0;
};

}  // namespace Rerorod
