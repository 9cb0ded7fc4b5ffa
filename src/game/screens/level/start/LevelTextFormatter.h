#pragma once

#include <string>

namespace Rerorod {

struct LevelId;

/// What the level is called that the player has come to.
struct LevelTextFormatter {
    static constexpr const char* NormalLevelNameId =
        "Windows.StartLevelWindow.LevelNameFormat.NormalLevelNameFormat";

    /// "42", or "III - 5" in a prestige round.
    static std::string GetLevelIndexText();
    /// "Level 42"
    static std::string GetLevelHeaderText();
    /// As the play button counts it: a prestige level from the beginning of its round.
    static std::string GetLevelHeaderText(const LevelId& level);
};

}  // namespace Rerorod
