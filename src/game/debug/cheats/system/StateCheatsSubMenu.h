#pragma once

#include "engine/tasks/Task.h"
#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the saved game.
class StateCheatsSubMenu final : public CheatsGroup {
public:
    StateCheatsSubMenu();

private:
    /// Logs out first, or the cloud would bring the progress back. A tester who skips ads goes on skipping
    /// them.
    static Engine::Task<> ResetProfile(bool complete);
};

}  // namespace Rerorod
