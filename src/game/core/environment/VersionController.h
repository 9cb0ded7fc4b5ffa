#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class VersionController : public StateController<BaseState> {
public:
    using StateController::StateController;

    /// A newer client wrote the player's save, so that this one must be updated.
    bool ForceDeprecatedFlag = false;
};

}  // namespace Rerorod
