#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Changes the game's language. No menu has it.
class LocalesCheatsSubGroup final : public CheatsGroup {
public:
    LocalesCheatsSubGroup();
};

}  // namespace Rerorod
