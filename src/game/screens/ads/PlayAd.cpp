/*
 * Turns the ad manager's callback into a promise that callers can await, with a separate outcome
 * for an ad that never started.
 */
#include "game/screens/ads/PlayAd.h"

#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

Engine::Promise<AdOutcome> PlayAd(AdPlacementType placement) {
    const Engine::Promise<AdOutcome> outcome;
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // The callback holds its own copy of the promise, so it can resolve after this function has
    // returned.
    const bool hasStarted = ads && ads->TryShowAd(placement, [outcome](bool isWatched) {
        outcome.Resolve(isWatched ? AdOutcome::Watched : AdOutcome::NotWatched);
    });
    if (!hasStarted) outcome.Resolve(AdOutcome::NotStarted);
    return outcome;
}

}  // namespace Rerorod
