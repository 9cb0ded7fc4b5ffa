#pragma once

#include "game/debug/cheats/scenes/SceneCheatsGroup.h"

namespace Rerorod {

/// The cheats of a phrase level, in their order.
class AllKitchenCheatsGroup final : public SceneCheatsGroup {
public:
    AllKitchenCheatsGroup();

private:
    static void WinLevel();
    static void LoseLevel();
};

}  // namespace Rerorod
