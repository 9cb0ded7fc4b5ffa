/*
 * Describes the saved lives to the runtime, binding each field to a text name after those of the
 * base state. Both dates are included, which lets waiting times continue across sessions.
 */
#include "game/core/lives/EnergyControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EnergyControllerState, "Rerorod.Core.Controller.State.EnergyControllerState") {
    type.base<BaseState>();
    type.member("FirstDelivery", &EnergyControllerState::FirstDelivery);
    type.member("EnergyAmount", &EnergyControllerState::EnergyAmount);
    type.member("RestoredLivesInRow", &EnergyControllerState::RestoredLivesInRow);
    type.member("DeliveryTime", &EnergyControllerState::DeliveryTime);
    type.member("EndlessEnergyTime", &EnergyControllerState::EndlessEnergyTime);
}

}  // namespace Rerorod
