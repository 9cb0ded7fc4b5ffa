#include "game/config/levels/LevelFontInfo.h"

#include <algorithm>

#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Rerorod {

DESCRIBE(LevelFontSizeInfo, "Rerorod.Core.Config.LevelFontSizeInfo") {
    type.config("font_size");
    type.member("Size", &LevelFontSizeInfo::Size).config("size");
}

DESCRIBE(LevelFontInfo, "Rerorod.Core.Config.LevelFontInfo") {
    type.config("level_font");
    type.member("FontSizeInfos", &LevelFontInfo::FontSizeInfos).config("font_size");
    type.member("DefaultFontSize", &LevelFontInfo::DefaultFontSize).config("default_font_size");
    type.member("NumberFontSize", &LevelFontInfo::NumberFontSize).config("number_size");
    type.member("LetterTemplateWidth", &LevelFontInfo::LetterTemplateWidth).config("letter_distance");
}

void LevelFontInfo::OnAfterParsing() {
    const auto isReadable = [](float size) { return size >= 0.5f && size <= 3; };
    if (!isReadable(DefaultFontSize) ||
        !std::ranges::all_of(FontSizeInfos, isReadable, &LevelFontSizeInfo::Size))
        throw Runtime::ArgumentException("level_font: letters must have a size from 0.5 to 3");
    // Beyond these the numbers run into each other.
    const auto isApart = [](float factor) { return factor >= 0.7f && factor <= 1.5f; };
    if (!isApart(NumberFontSize) || !isApart(LetterTemplateWidth))
        throw Runtime::ArgumentException("level_font: number_size and letter_distance go from 0.7 to 1.5");
}

}  // namespace Rerorod
