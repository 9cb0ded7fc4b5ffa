#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class LevelController : public StateController<BaseState> {
public:
    using StateController::StateController;
};

}  // namespace Rerorod
