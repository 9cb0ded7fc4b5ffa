#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the question for a rating.
class RateWindowCheatGroup final : public CheatsGroup {
public:
    RateWindowCheatGroup();
};

}  // namespace Rerorod
