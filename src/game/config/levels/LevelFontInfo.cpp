#include "game/config/levels/LevelFontInfo.h"

#include "runtime/Describe.h"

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

}  // namespace Rerorod
