#include "game/core/ads/AdvertisementController.h"

#include "game/core/ads/AdvertisementState.h"

namespace Rerorod {

AdvertisementController::AdvertisementController(GameState& owner)
    : StateController(owner), _updater([this] { UpdateState(); }, UpdateInterval) {}
AdvertisementController::~AdvertisementController() = default;

void AdvertisementController::TryRefreshConfig() {}
void AdvertisementController::PostLoad() {
    StateController::PostLoad();
}
void AdvertisementController::Reset() {
    StateController::Reset();
}
void AdvertisementController::OnAppFocus(bool) {}
void AdvertisementController::OnAppPause(bool) {}

}  // namespace Rerorod
