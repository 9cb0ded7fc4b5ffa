#pragma once

#include "game/screens/level/win/WinWindowBaseBlock.h"

namespace Rerorod {

/// A part of the rewards, which shows itself and then melts into the middle.
class WinWindowRewardBlock : public WinWindowBaseBlock {
public:
    Engine::Sequence GetMainAnimationSequence();
    Engine::Sequence GetHideItemsAnimations();
};

}  // namespace Rerorod
