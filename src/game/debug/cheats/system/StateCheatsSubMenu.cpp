/*
 * Restarts the game, or first wipes its progress in a coroutine that logs out, resets and only
 * then goes to the entry point.
 */
#include "game/debug/cheats/system/StateCheatsSubMenu.h"

#include <limits>

#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "libs/auth/BrainCloudAuthService.h"

namespace Rerorod {

using CloudLogin = QL::BrainCloudAuthService;

StateCheatsSubMenu::StateCheatsSubMenu() {
    AddButton("Restart Game", GoEntryPoint);
    AddButton("Reset All Progress Game", [] { ResetProfile(true).Forget(); });
}

Engine::Task<> StateCheatsSubMenu::ResetProfile(bool complete) {
    if (CloudLogin::IsInitialized()) {
        const auto logout = CloudLogin::Logout();
        co_await logout;
    }
    // Noted before the reset, which may turn it off. The switch below flips the mode, so it must
    // run only when the mode is off.
    const bool skippedAds = AdvertisementController::SkipAdsTestMode();
    State().ResetGame(complete);
    if (skippedAds && !AdvertisementController::SkipAdsTestMode())
        AdvertisementController::SwitchSkipAdsMode();
    GoEntryPoint();
}

}  // namespace Rerorod
