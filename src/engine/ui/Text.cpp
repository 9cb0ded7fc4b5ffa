/*
 * Lays out a text in its object's rectangle, measures it for layouts and paints its glyphs and
 * inline sprites. Painting and the calls for effects go through one cached layout, which is made
 * anew when the value, the effective style or the rectangle differs. Measuring has caches of its
 * own and leaves that layout alone. Effects may change the cached corners in place, and a rebuild
 * discards the cache to get them back clean.
 */
#include "engine/ui/Text.h"

#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(Text, "Engine.Text") {
    type.base<Graphic>();
    type.member("Value", &Text::Value);
    type.property("Font", &Text::GetFont, &Text::SetFont);
    type.member("Style", &Text::Style);
    type.member("FontSize", &Text::FontSize);
    type.member("AutoSize", &Text::AutoSize);
    type.member("MinFontSize", &Text::MinFontSize);
    type.member("MaxFontSize", &Text::MaxFontSize);
    type.member("Gradient", &Text::Gradient);
    type.member("Horizontal", &Text::Horizontal);
    type.member("Vertical", &Text::Vertical);
    type.member("Margins", &Text::Margins);
    type.member("WordWrapping", &Text::WordWrapping);
    type.member("Overflow", &Text::Overflow);
    type.member("CharacterSpacing", &Text::CharacterSpacing);
    type.member("WordSpacing", &Text::WordSpacing);
    type.member("LineSpacing", &Text::LineSpacing);
    type.member("ParagraphSpacing", &Text::ParagraphSpacing);
    type.member("Kerning", &Text::Kerning);
    type.member("MaxVisibleCharacters", &Text::MaxVisibleCharacters);
    type.member("MaxVisibleWords", &Text::MaxVisibleWords);
    type.member("MaxVisibleLines", &Text::MaxVisibleLines);
    type.member("RichText", &Text::RichText);
}

DESCRIBE(WorldText, "Engine.WorldText") {
    type.base<Text>();
    type.member("SortingLayer", &WorldText::SortingLayer);
    type.member("SortingOrder", &WorldText::SortingOrder);
}

Text::Text() {
    Material = Engine::Material(Shader::Text);
}

// The assignment through the base copies the style's fields alone. The visible colour belongs to
// the graphic and has to follow separately.
void Text::SetStyle(const Text& other) {
    static_cast<TextStyle&>(*this) = other;
    Color = other.Color;
}

std::shared_ptr<Font> Text::ShownFont() const {
    return Font ? Font : Assets::Get().Font(Assets::Get().DefaultFont);
}

/// What the layout depends on: the opacity only counts when it is drawn, so that fading costs nothing.
TextStyle Text::CurrentStyle() const {
    // Works on a copy with the fallbacks filled in, so that the caches compare the font and
    // sprites really used, while the text's own fields stay unset.
    TextStyle style = *this;
    style.Color = Color.WithAlpha(1);
    style.Font = ShownFont();
    if (!style.Sprites) style.Sprites = Assets::Get().TextSprites();
    return style;
}

Vector2 Text::PreferredSize(float width) const {
    const TextStyle style = CurrentStyle();
    if (!style.Font) return {};
    // Two caches, because layouts ask for both the free and the wrapped size in a frame, and a
    // single one would be overwritten by each question in turn.
    Measure& measure = std::isinf(width) ? _free : _wrapped;
    if (measure.Made.Update(Value, style, width)) measure.Size = TextLayout::Measure(Value, style, width);
    return measure.Size;
}

TextLayout& Text::Layout() {
    TextStyle style = CurrentStyle();
    const Rect area = Owner().Transform.GetRect();
    // Without a font the cache is not touched, so the text is laid out as soon as one is there.
    // Until then the last layout stays.
    if (!style.Font || !_made.Update(Value, style, area)) return _layout;
    // Changes the copy after the comparison; the cache holds the style as it was set.
    if (area.Width <= 0) style.WordWrapping = false;  // an object without a size has room on all sides
    _layout = TextLayout(Value, style, area);
    _hasChanged = true;
    return _layout;
}

bool Text::HasChanged() {
    // Brings the layout up to date first, as the flag is set there. It stays set until a rebuild,
    // even if painting made the new layout.
    Layout();
    return _hasChanged;
}

TextLayout& Text::Rebuild() {
    // Without forgetting, unchanged input would return the layout with its moved corners.
    _made.Forget();
    Layout();
    // Has to come after the layout, which has just set the flag.
    _hasChanged = false;
    return _layout;
}

void Text::Paint(const Painter& painter) {
    if (Value.empty() || Color.A <= 0) return;
    const TextLayout& layout = Layout();
    Painter faded = painter;
    // The layout was made with full opacity, so the text's own is applied here: 0.5 under a
    // painter at 0.5 gives 0.25.
    faded.Opacity *= Color.A;
    if (!layout.Glyphs.IsEmpty()) faded.Draw(layout.Glyphs, ShownFont()->Atlas()->Texture(), Material);
    // These have textures of their own, so each needs a separate draw, and the plain material
    // keeps the text's effects off them.
    for (const InlineSprite& sprite : layout.Sprites) {
        const auto& [a, b, c, d] = sprite.Corners;
        Mesh mesh;
        mesh.AddQuad(a, b, c, d);
        faded.Draw(mesh, sprite.Sprite->Texture, Engine::Material::Plain());
    }
}

}  // namespace Engine
