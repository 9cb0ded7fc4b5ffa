#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the configs.
class ConfigsCheatsSubGroup final : public CheatsGroup {
public:
    ConfigsCheatsSubGroup();

    /// Deletes the saves and goes on without them. No row has it.
    static void ResetProfile();

private:
    /// The game starts anew. When the download fails, it keeps the configs that it had.
    static void ReloadGameConfigs();
};

}  // namespace Rerorod
