/*
 * Lays a text out inside an area: the constructor takes off the margins, settles the font size,
 * has RowBreaker make the rows, cuts or evens them, and lets Placer turn them into lines,
 * characters, glyph quads and sprites. Placer goes through the rows in order and appends to the
 * layout, so indices into its lists are taken just before something is added. Y grows upwards, and
 * the base lines from RowBreaker are negative offsets from the text's upper edge.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>

#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/RowBreaker.h"

namespace Engine {
namespace {

constexpr float Slant = 0.2f;  // of italic letters: how far their top leans, by their height
constexpr float UnderlineHeight = -0.12f;
constexpr float StrikeHeight = 0.38f;    // by the height of capital letters
constexpr size_t MaxVertices = 0x10000;  // that a mesh's indices reach

/// Gives each character of a text its place in the layout.
class Placer {
public:
    Placer(const RowBreaker& breaker, const TextStyle& style, TextLayout& layout)
        : _breaker(breaker), _style(style), _font(*style.Font), _layout(layout) {}

    void Place(const std::vector<Row>& rows, const Rect& area);

private:
    // The height of the text's upper edge; adding a row's base line offset gives its place.
    float Top(const std::vector<Row>& rows, const std::vector<float>& baseLines, const Rect& area) const {
        const float middle = area.Center().Y;
        switch (_style.Vertical) {
            case VerticalAlignment::Top:
                return area.YMax();
            case VerticalAlignment::Middle:
                return middle + _breaker.SizeOf(rows).Y / 2;
            case VerticalAlignment::Bottom:
                return area.YMin() + _breaker.SizeOf(rows).Y;
            case VerticalAlignment::Baseline:
                return middle - baseLines.front();
            case VerticalAlignment::Capitals:
                break;
        }
        // Centres what lies between the top of the first row's capitals and the last base line.
        // For one row of size 10 with an ascent of 0.8 and capitals of 0.7, the offsets are -1 and
        // -8, so the top is 4.5 above the middle and the capitals reach 3.5 to either side of it.
        const float capitals = baseLines.front() + _font.CapitalHeight() * rows.front().FontSize;
        return middle - (capitals + baseLines.back()) / 2;
    }

    float LeftOf(const Row& row, const Rect& area) const {
        // Negative for a row wider than the area: centred, it then sticks out equally on both
        // sides, and aligned right, it sticks out on the left.
        const float free = area.Width - row.Width;
        if (_style.Horizontal == HorizontalAlignment::Center) return area.X + free / 2;
        return _style.Horizontal == HorizontalAlignment::Right ? area.X + free : area.X;
    }

    /// What each space of a justified row is wider.
    float Stretch(const Row& row, const Rect& area) const {
        if (_style.Horizontal != HorizontalAlignment::Justified || row.EndsParagraph) return 0;
        const auto begin = _breaker.Pieces().begin();
        // Spaces at the end of the row are not counted, as they lie outside its width.
        const auto spaces = std::count_if(begin + static_cast<long>(row.First),
                                          begin + static_cast<long>(_breaker.InkEnd(row)),
                                          [](const Piece& piece) { return piece.IsSpace(); });
        // A row of 88 in an area of 100 with three spaces gets 4 more for each. Rows that are too
        // wide are not squeezed.
        return spaces > 0 ? std::max(0.f, area.Width - row.Width) / static_cast<float>(spaces) : 0;
    }

    Color ColorOf(const CharacterFormat& format) const {
        // The opacity of the tags and that of the whole text multiply: 0.5 and 0.5 give 0.25.
        return format.Color.WithAlpha(format.Color.A * _style.Color.A);
    }

    void PlaceCharacter(const Piece& piece, Vector2 pen, float advance);
    bool PlaceGlyph(const Piece& piece, Vector2 pen);
    void PlaceSprite(const Piece& piece, Vector2 pen);
    void DrawLines(const TextLine& line, FontStyle kind, float height);

    const RowBreaker& _breaker;
    const TextStyle& _style;
    const Font& _font;
    TextLayout& _layout;
    // Runs parallel to the layout's Characters, tails included, so that DrawLines can look up a
    // format by a character's index.
    std::vector<const Piece*> _placed;
    // Words begun so far in the whole text, not in the row.
    int _words = 0;
};

void AddQuad(Mesh& mesh, const Rect& area, const Rect& texCoords, uint32_t color) {
    // Drops the quad when the mesh is full, at 16,384 quads. PlaceGlyph notices by the unchanged
    // number of vertices.
    if (mesh.Vertices.size() + 4 > MaxVertices) return;
    const auto corner = [&](float x, float y) {
        return Vertex{{area.X + x * area.Width, area.Y + y * area.Height},
                      {texCoords.X + x * texCoords.Width, texCoords.Y + y * texCoords.Height},
                      color};
    };
    // Starts at the lower left and goes round by way of the upper left. PlaceGlyph relies on the
    // last two corners being the right ones.
    mesh.AddQuad(corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0));
}

void Placer::Place(const std::vector<Row>& rows, const Rect& area) {
    const std::vector<float> baseLines = _breaker.BaseLines(rows);
    const float top = Top(rows, baseLines, area);
    for (size_t i = 0; i < rows.size(); ++i) {
        const Row& row = rows[i];
        const int first = static_cast<int>(_layout.Characters.size());
        Vector2 pen{LeftOf(row, area), top + baseLines[i]};
        // The line has to be there before its characters, which take their line number from the
        // length of this list.
        _layout.Lines.push_back({.FirstCharacter = first,
                                 .BaseLine = pen.Y,
                                 .Ascent = _font.Ascent() * row.FontSize,
                                 .Descent = _font.Descent() * row.FontSize,
                                 .Left = pen.X,
                                 .Width = row.Width});
        const float stretch = Stretch(row, area);
        const size_t inkEnd = _breaker.InkEnd(row);
        for (size_t at = row.First; at < row.End; ++at) {
            const Piece& piece = _breaker.Pieces()[at];
            if (at > row.First) pen.X += _breaker.Gap(piece);
            // Spaces that hang at the end of the row keep their own width.
            const float advance = _breaker.Advance(piece) + (piece.IsSpace() && at < inkEnd ? stretch : 0);
            PlaceCharacter(piece, pen, advance);
            pen.X += advance;
        }
        if (row.Tail)
            PlaceCharacter(*row.Tail, {pen.X + _breaker.Gap(*row.Tail), pen.Y}, _breaker.Advance(*row.Tail));
        TextLine& line = _layout.Lines.back();
        // Counts a hyphen or an ellipsis too, although the source does not hold it.
        line.CharacterCount = static_cast<int>(_layout.Characters.size()) - first;
        if (stretch > 0) line.Width = area.Width;
        // Lines come after the characters because they are drawn from the positions and visibility
        // stored there.
        DrawLines(line, FontStyle::Underline, UnderlineHeight);
        DrawLines(line, FontStyle::Strikethrough, StrikeHeight * _font.CapitalHeight());
    }
}

void Placer::PlaceCharacter(const Piece& piece, Vector2 pen, float advance) {
    const bool isBlank = piece.IsSpace() || piece.IsNewLine();
    // Looks at the character placed before, even across rows, so a word that is hyphenated or torn
    // counts once.
    const bool startsWord =
        !isBlank && (_placed.empty() || _placed.back()->IsSpace() || _placed.back()->IsNewLine());
    if (startsWord) ++_words;
    _placed.push_back(&piece);

    // Blank and hidden characters are recorded as well, which keeps their places known. Hiding
    // some therefore moves none of the others.
    TextCharacter character{.Code = piece.Source.Code,
                            .Index = piece.Source.Index,
                            .Line = static_cast<int>(_layout.Lines.size()) - 1,
                            .Left = pen.X,
                            .Right = pen.X + advance,
                            .FontSize = _breaker.Size(piece)};
    // The length of the list is this character's own index at this point. Blanks and new lines
    // count towards the limit of characters.
    const bool isShown = static_cast<int>(_layout.Characters.size()) < _style.MaxVisibleCharacters &&
                         _words <= _style.MaxVisibleWords && character.Line < _style.MaxVisibleLines &&
                         character.FontSize > 0;
    if (isShown && piece.Source.Sprite) {
        character.IsVisible = true;
        // The index that PlaceSprite is about to fill.
        character.Sprite = static_cast<int>(_layout.Sprites.size());
        PlaceSprite(piece, pen);
    } else if (isShown && piece.Picture && piece.Picture->Area.Width > 0) {
        const int firstVertex = static_cast<int>(_layout.Glyphs.Vertices.size());
        character.IsVisible = PlaceGlyph(piece, pen);
        // Set for glyphs that got their quad and for no others; Corners depends on it.
        if (character.IsVisible) character.FirstVertex = firstVertex;
    }
    _layout.Characters.push_back(character);
}

bool Placer::PlaceGlyph(const Piece& piece, Vector2 pen) {
    const float size = _breaker.Size(piece);
    const Rect& shape = piece.Picture->Area;
    const Color color = ColorOf(piece.Source.Format);
    const size_t first = _layout.Glyphs.Vertices.size();
    AddQuad(_layout.Glyphs,
            {pen.X + shape.X * size, pen.Y + shape.Y * size, shape.Width * size, shape.Height * size},
            piece.Picture->TexCoords, color.Packed());
    if (_layout.Glyphs.Vertices.size() == first) return false;

    const bool isItalic = piece.Source.Format.Style & FontStyle::Italic;
    // Corners need changing just for italic letters and gradients; otherwise the quad is finished.
    for (size_t corner = 0; corner < 4 && (isItalic || _style.Gradient); ++corner) {
        Vertex& vertex = _layout.Glyphs.Vertices[first + corner];
        const float height = vertex.Position.Y - pen.Y;
        // Leans about the base line: a corner 10 above it moves 2 to the right, one 5 below it
        // moves 1 to the left.
        if (isItalic) vertex.Position.X += Slant * height;
        if (!_style.Gradient) continue;
        const ColorGradient& gradient = *_style.Gradient;
        const bool isRight = corner >= 2;
        // The gradient runs from the base line to the height of the capitals. Parts that reach
        // below or above take the colour of the nearer end.
        const float share = std::clamp(height / (_font.CapitalHeight() * size), 0.f, 1.f);
        const Color bottom = isRight ? gradient.BottomRight : gradient.BottomLeft;
        vertex.Color = (color * Lerp(bottom, isRight ? gradient.TopRight : gradient.TopLeft, share)).Packed();
    }
    return true;
}

void Placer::PlaceSprite(const Piece& piece, Vector2 pen) {
    const float size = _breaker.Size(piece);
    const float height = Piece::SpriteHeight * size;
    // Centres the picture on the capitals: at size 10 with capitals of 0.7 it is 11 high and
    // starts 2 below the base line.
    const float bottom = pen.Y + (_font.CapitalHeight() * size - height) / 2;
    // Pictures keep their own colours and take just the opacity from the text.
    const Color color = Color::White().WithAlpha(ColorOf(piece.Source.Format).A);
    // Sprites are kept apart from the glyphs, so their corners do not use up room in that mesh.
    Mesh quad;
    AddQuad(quad,
            {pen.X + Piece::SpriteMargin * size, bottom, (piece.Advance - 2 * Piece::SpriteMargin) * size,
             height},
            piece.Source.Sprite->TexCoords(), color.Packed());
    InlineSprite& sprite = _layout.Sprites.emplace_back();
    sprite.Sprite = piece.Source.Sprite;
    std::ranges::copy(quad.Vertices, sprite.Corners.begin());
}

/// Draws one line below or through each run of characters of one format that ask for it.
void Placer::DrawLines(const TextLine& line, FontStyle kind, float height) {
    const auto format = [this](int i) { return _placed[i]->Source.Format; };
    const int lineEnd = line.FirstCharacter + line.CharacterCount;
    for (int i = line.FirstCharacter; i < lineEnd;) {
        const int first = i;
        const TextCharacter& start = _layout.Characters[first];
        float right = start.Left;  // of the last character that is seen
        // Compares the whole format, so a change of colour or size also starts a new line. The
        // first comparison is of a character with itself, which moves i on each time round.
        for (; i < lineEnd && format(i) == format(first); ++i) {
            if (_layout.Characters[i].IsVisible) right = _layout.Characters[i].Right;
        }
        // Leaves out runs in which nothing is seen. Blanks between seen characters are covered,
        // those after the last one are not.
        if (!(format(first).Style & kind) || right <= start.Left) continue;

        // At size 48 one texel of the atlas is one unit: the radius is 2, the spread 8 and the
        // thickness 20, as large as the stored dot with its soft rim.
        constexpr float texel = 1.f / GlyphAtlas::FontPixels;
        const float spread = GlyphAtlas::Spread * texel * start.FontSize;
        const float radius = GlyphAtlas::DotDiameter / 2.f * texel * start.FontSize;
        const float bottom = line.BaseLine + height * start.FontSize - radius - spread;
        const float thickness = 2 * (radius + spread);
        // The straight part between the two round ends; nothing is left of it when the run is
        // narrower than the dot.
        const float inner = std::max(0.f, right - start.Left - 2 * radius);
        Rect texCoords = _font.Atlas()->Dot();
        const uint32_t color = ColorOf(format(first)).Packed();

        // The left half of the dot makes the left end, and the right half the other one.
        texCoords.Width /= 2;
        AddQuad(_layout.Glyphs, {start.Left - spread, bottom, thickness / 2, thickness}, texCoords, color);
        texCoords.X += texCoords.Width;
        AddQuad(_layout.Glyphs, {start.Left + radius + inner, bottom, thickness / 2, thickness}, texCoords,
                color);
        // Without width, the coordinates stay on the dot's middle column, which is thus stretched
        // along the whole straight part.
        texCoords.Width = 0;
        AddQuad(_layout.Glyphs, {start.Left + radius, bottom, inner, thickness}, texCoords, color);
    }
}

/// As many rows, but as narrow as they can be: no word stands alone beneath a full line.
std::vector<Row> Even(RowBreaker& breaker, float fontSize, std::vector<Row> rows) {
    while (rows.size() > 1) {
        // Asks for one unit less than the widest row has now, until that costs another row or
        // tears a word.
        const float width = breaker.SizeOf(rows).X - 1;
        std::vector<Row> narrower = breaker.Break(fontSize, width);
        const bool isAsGood =
            narrower.size() == rows.size() && std::ranges::none_of(narrower, &Row::TearsWord);
        // Rows may come out wider than asked, as they do without word wrapping. Stopping then
        // keeps the loop from going on for ever, since each accepted round is at least half a unit
        // narrower.
        if (!isAsGood || breaker.SizeOf(narrower).X > width + 0.5f) break;
        rows = std::move(narrower);
    }
    return rows;
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, const Rect& area)
    : FontSize(style.FontSize) {
    // Without a font the layout stays empty.
    if (!style.Font) return;
    const Borders& margins = style.Margins;
    const Rect inner{area.X + margins.Left, area.Y + margins.Bottom,
                     std::max(0.f, area.Width - margins.Left - margins.Right),
                     std::max(0.f, area.Height - margins.Bottom - margins.Top)};
    RowBreaker breaker(text, style);
    if (style.AutoSize) FontSize = breaker.FindSize(inner.Size());
    // Needed after FindSize too, because that leaves the breaker at the last size it tried and not
    // at the one it returned.
    std::vector<Row> rows = breaker.Break(FontSize, inner.Width);
    // Decided before anything is cut, so it remains true for a text that was shortened to fit.
    IsOverflowing = !RowBreaker::Fits(breaker.SizeOf(rows), inner.Size());
    if (IsOverflowing && style.Overflow != TextOverflow::Overflow) breaker.Cut(rows, inner.Size());
    if (!IsOverflowing && style.Horizontal == HorizontalAlignment::Center)
        rows = Even(breaker, FontSize, std::move(rows));
    Size = breaker.SizeOf(rows);
    Placer(breaker, style, *this).Place(rows, inner);
}

Vector2 TextLayout::Measure(std::string_view text, const TextStyle& style, float width) {
    const Vector2 margins{style.Margins.Left + style.Margins.Right, style.Margins.Bottom + style.Margins.Top};
    if (!style.Font) return margins;
    RowBreaker breaker(text, style);
    // No height is given that a size could be fitted to, so automatic sizing is measured at its
    // largest size. The margins are taken off the width for wrapping and are part of the result.
    return margins + breaker.SizeOf(breaker.Break(style.AutoSize ? style.MaxFontSize : style.FontSize,
                                                  width - margins.X));
}

// Gives a view into the layout, so writing to it moves or recolours what is drawn. Ask only for
// visible characters, as the others were given no corners.
std::span<Vertex, 4> TextLayout::Corners(const TextCharacter& character) {
    if (character.Sprite >= 0) return Sprites.at(static_cast<size_t>(character.Sprite)).Corners;
    return std::span<Vertex, 4>(&Glyphs.Vertices.at(static_cast<size_t>(character.FirstVertex)), 4);
}

}  // namespace Engine
