#pragma once

#include "game/debug/cheats/scenes/SceneCheatsGroup.h"

namespace Rerorod {

/// The cheats of a crossword level, in their order.
class CrosswordsCheatsGroup final : public SceneCheatsGroup {
public:
    CrosswordsCheatsGroup();
};

}  // namespace Rerorod
