#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class BoostersController;
class OrvantaContext;
class ProgressController;
struct RandomBoosterState;

class RandomBoosterController : public StateController<RandomBoosterState> {
public:
    RandomBoosterController(GameState& owner, OrvantaContext&, ProgressController&, BoostersController&);
    ~RandomBoosterController() override;
};

}  // namespace Rerorod
