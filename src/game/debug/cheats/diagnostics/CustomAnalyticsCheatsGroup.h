#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the game's own analytics.
class CustomAnalyticsCheatsGroup final : public CheatsGroup {
public:
    CustomAnalyticsCheatsGroup();
};

}  // namespace Rerorod
