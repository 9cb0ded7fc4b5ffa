#include "game/core/ads/AdvertisementController.h"

#include "game/core/ads/AdvertisementState.h"

namespace Rerorod {

AdvertisementController::AdvertisementController(GameState& owner) : StateController(owner) {}
AdvertisementController::~AdvertisementController() = default;

}  // namespace Rerorod
