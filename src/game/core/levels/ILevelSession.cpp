/*
 * Finds the scene's level session among the managers; without one, no level is being played.
 */
#include "game/core/levels/ILevelSession.h"

#include "game/core/state/GameState.h"

namespace Rerorod {

bool IsLevelBeingPlayed() {
    const auto session = GameState::TryGetManager<ILevelSession>();
    return session && session->IsLevelActive();
}

}  // namespace Rerorod
