#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Every scene's menu begins with the switch that ends all ads at once, as watched.
class SceneCheatsGroup : public CheatsGroup {
protected:
    static void RestartWordLevel();
    SceneCheatsGroup();
};

}  // namespace Rerorod
