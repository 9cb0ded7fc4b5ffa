#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;

class PartialConfigRolloutController : public StateController<BaseState> {
public:
    PartialConfigRolloutController(GameState& owner, OrvantaContext&);
    ~PartialConfigRolloutController() override;
};

}  // namespace Rerorod
