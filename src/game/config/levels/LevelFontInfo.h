#pragma once

#include <vector>

namespace Rerorod {

struct LevelFontSizeInfo {
    float Size = 0;
};

/// The letter sizes from which the player of a phrase level chooses, relative to the size they are drawn at.
struct LevelFontInfo {
    std::vector<LevelFontSizeInfo> FontSizeInfos;
    float DefaultFontSize = 1;
    float NumberFontSize = 1;
    float LetterTemplateWidth = 1;

    /// Throws an ArgumentException for sizes at which no phrase can be read or typed.
    void OnAfterParsing();
};

}  // namespace Rerorod
