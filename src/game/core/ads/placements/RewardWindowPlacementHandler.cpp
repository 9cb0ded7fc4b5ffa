#include "game/core/ads/placements/RewardWindowPlacementHandler.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"

namespace Rerorod {

void RewardWindowPlacementHandler::ShowRewardWindow() const {
    SystemDialogs::TryShowCommonRewardWindow().Forget();
    GameState::Instance().AdvertisementController->UpdateState();
}

}  // namespace Rerorod
