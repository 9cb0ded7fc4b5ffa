#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/text/Markup.h"

namespace Engine {

class Font;
struct Glyph;

/// A character with all that its place depends on. Lengths are shares of its size.
struct Piece {
    static constexpr float SpriteHeight = 1.1f;
    static constexpr float SpriteMargin = 0.1f;  // on both sides

    FormattedCharacter Source;
    Font* Face = nullptr;
    const Glyph* Picture = nullptr;
    float Advance = 0;
    float Kerning = 0;  // to the piece before it

    bool IsNewLine() const { return Source.Code == '\n'; }
    bool IsSpace() const;
};

/// A line before it has its place: a run of pieces.
struct Row {
    size_t First = 0;
    size_t End = 0;
    /// What wrapping or cutting added to its end: a hyphen or an ellipsis.
    const Piece* Tail = nullptr;
    bool EndsParagraph = false;
    bool TearsWord = false;
    float Width = 0;
    float FontSize = 0;  // of its largest character
};

/// Turns a text into rows, at any font size and width, and knows how much room they take. Where the rows
/// stand is not its business.
class RowBreaker {
public:
    RowBreaker(std::string_view text, const TextStyle& style);

    std::vector<Row> Break(float fontSize, float width);
    /// The largest size at which the text fits, or the smallest allowed.
    float FindSize(Vector2 area);
    /// Leaves out what lies outside the area, as the style's overflow says; the first row always stays.
    void Cut(std::vector<Row>& rows, Vector2 area);

    Vector2 SizeOf(const std::vector<Row>& rows) const;
    static bool Fits(Vector2 size, Vector2 area);
    /// Seen from the upper end of the text, so below zero.
    std::vector<float> BaseLines(const std::vector<Row>& rows) const;
    /// Where the row's last character ends that is no space.
    size_t InkEnd(const Row& row) const;

    const std::vector<Piece>& Pieces() const { return _pieces; }
    float Size(const Piece& piece) const { return piece.Source.Format.Size(_fontSize); }
    float Advance(const Piece& piece) const;
    /// Between a piece and the one before it in the same row.
    float Gap(const Piece& piece) const;

private:
    Piece MakePiece(FormattedCharacter source) const;
    const Piece* MakeTail(char32_t code, const FormattedCharacter& after);
    bool CanBreakAfter(size_t piece) const;
    Row NextRow(size_t first, float width);
    void Complete(Row& row) const;
    void Shorten(Row& row, float width);

    const TextStyle& _style;
    Font& _font;
    float _fontSize = 0;
    std::vector<Piece> _pieces;
    std::vector<std::unique_ptr<Piece>> _tails;
};

}  // namespace Engine
