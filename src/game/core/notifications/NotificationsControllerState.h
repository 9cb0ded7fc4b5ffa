/*
 * Keeps the player's notifications switch, which starts switched on.
 */
#pragma once

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct NotificationsControllerState : BaseState {
    bool NotificationsEnabled = true;
};

}  // namespace Rerorod
