#pragma once

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct LevelFontControllerState : BaseState {
    float FontSize = 0;  // 0 until the player chooses one
};

}  // namespace Rerorod
