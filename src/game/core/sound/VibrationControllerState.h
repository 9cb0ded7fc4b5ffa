/*
 * Holds the saved vibration switch, which is on by default.
 */
#pragma once

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct VibrationControllerState : BaseState {
    bool Enabled = true;
};

}  // namespace Rerorod
