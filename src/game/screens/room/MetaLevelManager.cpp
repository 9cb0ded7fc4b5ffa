/*
 * Builds the level manager of the main screen. Constructing one changes the game state, as it
 * updates the booster unlocks and tries to mark the episode as started, so GameState has to be
 * ready beforehand.
 */
#include "game/screens/room/MetaLevelManager.h"

#include "game/basics/ids/LevelId.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"

namespace Rerorod {

MetaLevelManager::MetaLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper,
                                   const LevelId& currentLevelId)
    : BaseLevelManager(std::move(windowsHelper), currentLevelId),
      RestaurantName(currentLevelId.RestaurantName()) {
    Name = "MetaLevelManager";
    GameState::Instance().BoostersController->UpdateUnlocks();
    GameState::Instance().ProgressController->TryMarkEpisodeAsStarted(RestaurantName);
}

}  // namespace Rerorod
