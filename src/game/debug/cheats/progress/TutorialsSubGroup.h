#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the tutorials.
class TutorialsSubGroup final : public CheatsGroup {
public:
    TutorialsSubGroup();
};

}  // namespace Rerorod
