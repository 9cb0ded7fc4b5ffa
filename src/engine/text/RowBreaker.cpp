/*
 * Measures the characters of a text once, as shares of their size, and then cuts them into rows as
 * often as asked. Break sets the font size that Size, Advance and Gap go by, so these answer for
 * the latest Break, and FindSize leaves the size it tried last. Rows hold indices into the pieces
 * and pointers to tails owned by the breaker, so they must not outlive it. The style is kept by
 * reference and needs a font.
 */
#include "engine/text/RowBreaker.h"

#include <algorithm>
#include <utility>

#include "engine/text/Font.h"
#include "engine/text/LineBreaks.h"

namespace Engine {
namespace {

constexpr float TabWidth = 4;  // spaces
constexpr float Tolerance = 0.01f;

// Pictures, new lines and invisible signs have no glyph, and glyph indices of two faces do not
// match, so such pairs get no kerning.
float KerningBetween(const Piece& first, const Piece& second) {
    const bool canKern = first.Picture && second.Picture && first.Face == second.Face;
    return canKern ? first.Face->Kerning(*first.Picture, *second.Picture) : 0;
}

}  // namespace

bool Piece::IsSpace() const {
    return IsBreakingSpace(Source.Code);
}

RowBreaker::RowBreaker(std::string_view text, const TextStyle& style) : _style(style), _font(*style.Font) {
    for (FormattedCharacter& character : ReadMarkup(text, style)) {
        Piece piece = MakePiece(std::move(character));
        if (!_pieces.empty() && style.Kerning) piece.Kerning = KerningBetween(_pieces.back(), piece);
        _pieces.push_back(std::move(piece));
    }
}

std::vector<Row> RowBreaker::Break(float fontSize, float width) {
    _fontSize = fontSize;
    std::vector<Row> rows;
    do {
        // Runs at least once, so an empty text has one empty row. "a\n" has two, the second one
        // empty, because a new line opens a row even at the end of the text.
        rows.push_back(NextRow(rows.empty() ? 0 : rows.back().End, width));
    } while (rows.back().End < _pieces.size() || rows.back().EndsParagraph);
    rows.back().EndsParagraph = true;
    return rows;
}

float RowBreaker::FindSize(Vector2 area) {
    const auto fits = [&](float size) {
        const auto rows = Break(size, area.X);
        const auto isTorn = [](const Row& row) { return row.TearsWord; };
        return Fits(SizeOf(rows), area) && std::ranges::none_of(rows, isTorn);
    };
    // The smallest size is taken without a test, which is why it comes back even when the text
    // does not fit. Between 10 and 40 the gap of 30 is halved seven times, to 0.23.
    float fitting = std::min(_style.MinFontSize, _style.MaxFontSize);
    float tooLarge = _style.MaxFontSize;
    if (fits(tooLarge)) return tooLarge;
    constexpr int mostSteps = 24;  // huge sizes have no neighbours that near
    for (int step = 0; step < mostSteps && tooLarge - fitting > 0.25f; ++step) {
        const float middle = (fitting + tooLarge) / 2;
        (fits(middle) ? fitting : tooLarge) = middle;
    }
    return fitting;
}

void RowBreaker::Cut(std::vector<Row>& rows, Vector2 area) {
    const std::vector<float> baseLines = BaseLines(rows);
    const auto bottom = [&](size_t row) { return _font.Descent() * rows[row].FontSize - baseLines[row]; };
    size_t kept = rows.size();
    while (kept > 1 && bottom(kept - 1) > area.Y + Tolerance) --kept;
    // When rows were dropped, the last one left is shortened even if it is narrow enough, so that
    // it can show the ellipsis.
    const bool hasMore = kept < rows.size();
    rows.resize(kept);
    for (Row& row : rows) {
        const bool isLast = hasMore && &row == &rows.back();
        if (isLast || row.Width > area.X + Tolerance) Shorten(row, area.X);
    }
}

Vector2 RowBreaker::SizeOf(const std::vector<Row>& rows) const {
    Vector2 size;
    for (const Row& row : rows) size.X = std::max(size.X, row.Width);
    // Takes at least one row for granted, which Break and Cut both leave.
    size.Y = -BaseLines(rows).back() + _font.Descent() * rows.back().FontSize;
    return size;
}

bool RowBreaker::Fits(Vector2 size, Vector2 area) {
    return size.X <= area.X + Tolerance && size.Y <= area.Y + Tolerance;
}

std::vector<float> RowBreaker::BaseLines(const std::vector<Row>& rows) const {
    std::vector<float> lines;
    float y = 0;
    for (size_t i = 0; i < rows.size(); ++i) {
        const float size = rows[i].FontSize;
        if (i > 0) {
            const float paragraph = rows[i - 1].EndsParagraph ? _style.ParagraphSpacing : 0;
            y -= _font.Descent() * rows[i - 1].FontSize;
            // Spacings are hundredths of the lower row's size. With an ascent of 0.8, a descent of
            // 0.2, no gap or spacing and size 10, the base lines lie at -8 and -18.
            y -= (_font.LineGap() + (_style.LineSpacing + paragraph) / 100) * size;
        }
        y -= _font.Ascent() * size;
        lines.push_back(y);
    }
    return lines;
}

size_t RowBreaker::InkEnd(const Row& row) const {
    size_t end = row.End;
    while (end > row.First && (_pieces[end - 1].IsSpace() || _pieces[end - 1].IsNewLine())) --end;
    return end;
}

float RowBreaker::Advance(const Piece& piece) const {
    return (piece.Advance + (piece.IsSpace() ? _style.WordSpacing / 100 : 0)) * Size(piece);
}

float RowBreaker::Gap(const Piece& piece) const {
    // With no gap of its own, an invisible sign between two letters does not double the character
    // spacing.
    if (IsInvisible(piece.Source.Code)) return 0;
    return (piece.Kerning + _style.CharacterSpacing / 100) * Size(piece);
}

Piece RowBreaker::MakePiece(FormattedCharacter source) const {
    Piece piece{.Source = std::move(source)};
    char32_t code = piece.Source.Code;
    const bool isBold = piece.Source.Format.Style & FontStyle::Bold;
    piece.Face = &_font.For(code, isBold);
    if (const auto& sprite = piece.Source.Sprite) {
        const Vector2 size = sprite->Size();
        // A picture twice as wide as high takes 1.1 * 2 + 2 * 0.1 = 2.4 of the font size; one
        // without height counts as square.
        piece.Advance = Piece::SpriteHeight * (size.Y > 0 ? size.X / size.Y : 1) + 2 * Piece::SpriteMargin;
        return piece;
    }
    if (IsInvisible(code)) return piece;
    const bool isBlank = piece.IsSpace() || code == 0xA0 || code == 0x2007 || code == 0x202F;
    // A special blank that the font lacks becomes an ordinary space, as Get would draw a visible
    // substitute.
    if (isBlank && !piece.Face->Has(code)) code = ' ';
    piece.Picture = &piece.Face->Get(code);
    piece.Advance = piece.Picture->Advance * (piece.Source.Code == '\t' ? TabWidth : 1);
    return piece;
}

/// A sign that the source does not hold, in the format of the character that it follows.
const Piece* RowBreaker::MakeTail(char32_t code, const FormattedCharacter& after) {
    // Each tail has its own allocation, so the pointers in rows stay valid while the list grows.
    _tails.push_back(std::make_unique<Piece>(MakePiece({code, after.Index, after.Format, nullptr})));
    return _tails.back().get();
}

bool RowBreaker::CanBreakAfter(size_t piece) const {
    if (piece + 1 == _pieces.size()) return true;
    const FormattedCharacter& last = _pieces[piece].Source;
    const FormattedCharacter& next = _pieces[piece + 1].Source;
    // Only a break inside unbroken text is forbidden; at its edges the usual rules hold.
    if (last.Format.IsUnbroken && next.Format.IsUnbroken) return false;
    return Engine::CanBreakAfter(piece > 0 ? _pieces[piece - 1].Source.Code : U' ', last.Code, next.Code);
}

Row RowBreaker::NextRow(size_t first, float width) {
    Row row{.First = first, .End = first};
    size_t lastBreak = first;
    float pen = 0;
    for (size_t i = first; i < _pieces.size(); ++i) {
        const Piece& piece = _pieces[i];
        row.End = i + 1;
        if (piece.IsNewLine()) {
            row.EndsParagraph = true;
            break;
        }
        pen += (i > first ? Gap(piece) : 0) + Advance(piece);
        // Spaces may hang over the edge. The first piece stays however wide it is, or Break would
        // never get on. With letters of 10, a space of 5 and a width of 30, "ab cd" breaks before
        // the c, where the pen reaches 35.
        const bool isTooLong =
            _style.WordWrapping && !piece.IsSpace() && pen > width + Tolerance && i > first;
        if (isTooLong) {
            row.TearsWord = lastBreak == first;
            row.End = row.TearsWord ? i : lastBreak;
            break;
        }
        if (!CanBreakAfter(i)) continue;
        // A soft hyphen is a place to break only if the hyphen drawn there fits as well.
        const float hyphen = piece.Source.Code == SoftHyphen ? piece.Face->Get('-').Advance * Size(piece) : 0;
        if (pen + hyphen <= width + Tolerance || piece.IsSpace()) lastBreak = i + 1;
    }
    if (row.End > first && row.End < _pieces.size() && _pieces[row.End - 1].Source.Code == SoftHyphen) {
        row.Tail = MakeTail('-', _pieces[row.End - 1].Source);
    }
    Complete(row);
    return row;
}

// Works everything out afresh, so it can be called again after the end or the tail has changed.
// Blanks at the end do not add to the width, but they do count for the font size.
void RowBreaker::Complete(Row& row) const {
    row.Width = 0;
    row.FontSize = 0;
    const size_t end = InkEnd(row);
    for (size_t i = row.First; i < row.End; ++i) {
        if (i < end) row.Width += (i > row.First ? Gap(_pieces[i]) : 0) + Advance(_pieces[i]);
        row.FontSize = std::max(row.FontSize, Size(_pieces[i]));
    }
    if (row.First == row.End) row.FontSize = _fontSize;
    if (row.Tail) row.Width += Gap(*row.Tail) + Advance(*row.Tail);
}

void RowBreaker::Shorten(Row& row, float width) {
    const bool hasEllipsis = _style.Overflow == TextOverflow::Ellipsis;
    row.Tail = nullptr;
    row.End = InkEnd(row);
    // The ellipsis is added before letters are dropped, so its width is part of the excess. With
    // 12 too much and letters of 10, two of them go. It stays even if no letter does.
    if (hasEllipsis && row.End > row.First) row.Tail = MakeTail(U'…', _pieces[row.End - 1].Source);
    Complete(row);
    for (float excess = row.Width - width; excess > Tolerance && row.End > row.First;) {
        const Piece& last = _pieces[--row.End];
        excess -= Gap(last) + Advance(last);
    }
    // Dropping letters may have bared a space, which must not stand before the ellipsis.
    row.End = InkEnd(row);
    Complete(row);
}

}  // namespace Engine
