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
    /// When the download fails, the game stays where it is.
    static void ReloadGameConfigs();
};

}  // namespace Rerorod
