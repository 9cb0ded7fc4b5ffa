#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Tries out the device's vibrations.
class VibrationCheatsSubGroup final : public CheatsGroup {
public:
    VibrationCheatsSubGroup() { DrawAndroidGroup(); }

    /// Adds the feelings that some phones have of their own. No menu has them.
    void DrawIosGroup();

private:
    void DrawAndroidGroup();
    /// False, and nothing is played, unless the text is milliseconds between commas.
    static bool PlayPattern(const std::string& text);
};

}  // namespace Rerorod
