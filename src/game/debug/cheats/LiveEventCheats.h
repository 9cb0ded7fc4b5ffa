#pragma once

#include "engine/tasks/Task.h"
#include "game/debug/cheats/CheatsGroup.h"

/// Cheats for the events that come and go.
namespace Rerorod {

/// Tells why no collection event runs, or how the running one stands, and pushes it on.
class CascadeEventCheatsSubGroup final : public CheatsGroup {
public:
    CascadeEventCheatsSubGroup();

private:
    static std::string StartCheckReport();
    static std::string ActiveEventReport();
};

/// Shows only while there is a tournament. No menu has it.
class TournamentCheatsSubGroup final : public CheatsGroup {
public:
    TournamentCheatsSubGroup();

private:
    /// On the main screen they fly into the tournament's button, like those of a won level.
    static Engine::Task<> AddItems(int32_t count);
};

/// Pretends that our other games are installed. No menu has it.
class CrossPromoCheatsSubGroup final : public CheatsGroup {
public:
    CrossPromoCheatsSubGroup();
};

}  // namespace Rerorod
