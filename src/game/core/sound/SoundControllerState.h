/*
 * Holds the player's audio switches, which start as on.
 */
#pragma once

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct SoundControllerState : BaseState {
    bool SoundsEnabled = true;
    bool MusicEnabled = true;
};

}  // namespace Rerorod
