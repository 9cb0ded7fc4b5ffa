#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/text/TextStyle.h"

namespace Engine {

/// How a character differs from the style of its text.
struct CharacterFormat {
    FontStyle Style = FontStyle::Normal;
    /// In place of the text's size, when not negative.
    float FixedSize = -1;
    float SizeShare = 1;
    Engine::Color Color;
    bool IsUnbroken = false;

    float Size(float fontSize) const { return FixedSize >= 0 ? FixedSize : fontSize * SizeShare; }
    bool operator==(const CharacterFormat&) const = default;
};

struct FormattedCharacter {
    /// '\n' for every kind of new line, U+FFFC for a picture.
    char32_t Code = 0;
    /// Where it stands in the source, in 16-bit units.
    int Index = 0;
    CharacterFormat Format;
    std::shared_ptr<Engine::Sprite> Sprite;
};

/// The characters that remain when the markup described at TextStyle::RichText has been read.
std::vector<FormattedCharacter> ReadMarkup(std::string_view text, const TextStyle& style);

}  // namespace Engine
