#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class HelpshiftController : public StateController<BaseState> {
public:
    using StateController::StateController;
};

}  // namespace Rerorod
