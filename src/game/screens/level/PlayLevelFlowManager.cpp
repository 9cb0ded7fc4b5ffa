/*
 * Takes a request to play through a check, a count, an optional ad and the start itself. The level
 * id and the boosters are packed before the first wait, so they stay as they were at the press
 * however long the ad runs. The flag that turns further requests away is also set before that
 * wait.
 */
#include "game/screens/level/PlayLevelFlowManager.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/state/GameState.h"
#include "game/screens/ads/PlayAd.h"
#include "game/screens/scene/BaseLevelManager.h"

namespace Rerorod {

Engine::Task<> PlayLevelFlowManager::TryPlayCurrentLevel(std::vector<BoosterType> selectedBoosters,
                                                         std::vector<BoosterType> recommendedBoosters,
                                                         bool isCalledFromReplayWindow) {
    const auto levelManager = GameState::TryGetManager<BaseLevelManager>();
    if (_isStarting || !levelManager || !levelManager->CanStartLevel(levelManager->CurrentLevelId)) co_return;
    const LevelStartParams start{levelManager->CurrentLevelId, selectedBoosters, recommendedBoosters,
                                 isCalledFromReplayWindow};

    // A start that succeeds ends this scene, and this manager with it.
    _isStarting = true;
    // An exception from the count, the ad or the start clears the flag, so that the player can
    // press again, and then goes on to the caller.
    try {
        GameState::Instance().AdvertisementController->CountLevelStart();
        if (IsInterstitialDue()) co_await PlayAd(PlacementType);
        // Whoever is elsewhere by the ad's end does not want the level any more.
        if (GameState::TryGetManager<BaseLevelManager>() == levelManager) levelManager->StartLevel(start);
    } catch (...) {
        _isStarting = false;
        throw;
    }
}

// Asked after CountLevelStart, so the present start is already included in the count. Without an
// AdvertisementManager no ad is due.
bool PlayLevelFlowManager::IsInterstitialDue() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    return ads && GameState::Instance().AdvertisementController->ShouldShowLevelStartInter() &&
           ads->CanShowAd(PlacementType);
}

}  // namespace Rerorod
