#include "game/core/abtests/AfCampaignControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AfCampaignControllerState, "Rerorod.Core.Controller.AfCampaignControllerState") {
    using State = AfCampaignControllerState;
    type.base<BaseState>();
    type.member("AfCampaignSetLevelIndex", &State::AfCampaignSetLevelIndex);
    type.member("PayerSetRestaurantName", &State::PayerSetRestaurantName);
    type.member("PayerMovedFromStartRestaurant", &State::PayerMovedFromStartRestaurant);
    type.member("AbTestConfigVariant", &State::AbTestConfigVariant);
    type.member("UaInfo", &State::UaInfo);
}

}  // namespace Rerorod
