/*
 * Supplies the text tests with one typeface and a style that uses it. The regular font carries its
 * bold partner, both draw into one atlas, and later calls get the same object, so a change to it
 * reaches the tests that follow.
 */
#pragma once

#include <memory>

#include "engine/files/Files.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

inline std::string FontFile(const std::string& weight) {
    return Engine::Files::ReadBytes("content/app/fonts/OrvantaRound-" + weight + ".ttf");
}

/// The game's typeface, drawn once for all tests of a program.
inline std::shared_ptr<Engine::Font> TestFont() {
    static const auto font = [] {
        const auto atlas = std::make_shared<Engine::GlyphAtlas>();
        auto regular = std::make_shared<Engine::Font>(FontFile("Regular"), atlas);
        regular->Bold = std::make_shared<Engine::Font>(FontFile("Bold"), atlas);
        return regular;
    }();
    return font;
}

inline Engine::TextStyle TestStyle(float size = 40) {
    Engine::TextStyle style;
    style.Font = TestFont();
    style.FontSize = size;
    return style;
}
