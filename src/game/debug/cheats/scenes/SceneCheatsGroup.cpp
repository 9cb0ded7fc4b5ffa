/*
 * Gives scene cheats the switch for skipping ads and a way to replay a word level.
 */
#include "game/debug/cheats/scenes/SceneCheatsGroup.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/LevelManager.h"

namespace Rerorod {

static const char* SkipAdsModeText() {
    return AdvertisementController::SkipAdsTestMode() ? "Disable ads skipping" : "Enable ads skipping";
}

// Runs before a derived group's constructor, which is what keeps this button in first place.
SceneCheatsGroup::SceneCheatsGroup() {
    AddButton(SkipAdsModeText, AdvertisementController::SwitchSkipAdsMode);
}

void SceneCheatsGroup::RestartWordLevel() {
    if (const auto level = GameState::TryGetManager<PlayedLevelManager>()) level->ReplayLevel({}, {});
}

}  // namespace Rerorod
