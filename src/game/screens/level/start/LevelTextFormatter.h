#pragma once

#include <string>

namespace Rerorod {

/// What the level is called that the player has come to.
struct LevelTextFormatter {
    static constexpr const char* NormalLevelNameId =
        "Windows.StartLevelWindow.LevelNameFormat.NormalLevelNameFormat";

    /// "42", or "III - 5" in a prestige round.
    static std::string GetLevelIndexText();
    /// "Level 42"
    static std::string GetLevelHeaderText();
};

}  // namespace Rerorod
