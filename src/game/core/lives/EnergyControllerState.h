#pragma once

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct EnergyControllerState : BaseState {
    bool FirstDelivery = false;  // the starting lives have been granted
    int32_t EnergyAmount = 0;
    int32_t RestoredLivesInRow = 0;
    Runtime::DateTime DeliveryTime;
    Runtime::DateTime EndlessEnergyTime;
};

}  // namespace Rerorod
