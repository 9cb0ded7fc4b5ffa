#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class DefsController;
class TimeController;
struct EnergyControllerState;

class EnergyController : public StateController<EnergyControllerState> {
public:
    EnergyController(GameState& owner, DefsController&, TimeController&);
    ~EnergyController() override;
};

}  // namespace Rerorod
