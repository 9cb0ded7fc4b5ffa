/*
 * Reads a scalable font with FreeType and makes its glyphs when they are first asked for. Get
 * looks a glyph up by its index; if it is new, Draw loads the outline, OutlinePen passes it as
 * lines to a DistanceField, and the pixels go into the atlas. Measures are kept as shares of the
 * em, so they fit any text size. A face has one glyph slot that the next load overwrites, so what
 * is needed must be taken from it at once.
 */
#include "engine/text/Font.h"

#include <ft2build.h>

#include <algorithm>

#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/objects/Console.h"
#include "engine/text/DistanceField.h"
#include "engine/text/GlyphAtlas.h"
#include "runtime/Exception.h"

namespace Engine {
namespace {

/// Follows an outline of FreeType's and draws its curves as short lines.
class OutlinePen {
public:
    OutlinePen(DistanceField& field, Vector2 origin) : _field(field), _origin(origin) {}

    // FreeType closes each contour with a line back to its start, so the pen needs no step for
    // that. A step returns 0 to go on.
    void Draw(FT_Outline& outline) {
        FT_Outline_Funcs steps{};
        steps.move_to = [](const FT_Vector* to, void* pen) { return From(pen).MoveTo(*to); };
        steps.line_to = [](const FT_Vector* to, void* pen) { return From(pen).CurveTo({*to}); };
        steps.conic_to = [](const FT_Vector* a, const FT_Vector* to, void* pen) {
            return From(pen).CurveTo({*a, *to});
        };
        steps.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* pen) {
            return From(pen).CurveTo({*a, *b, *to});
        };
        FT_Outline_Decompose(&outline, &steps, this);
    }

private:
    static OutlinePen& From(void* pen) { return *static_cast<OutlinePen*>(pen); }

    Vector2 PointOf(const FT_Vector& point) const {
        // FreeType gives scaled outlines in 64ths of a pixel: 96 is 1.5 pixels.
        return Vector2{static_cast<float>(point.x), static_cast<float>(point.y)} / 64 - _origin;
    }

    int MoveTo(const FT_Vector& to) {
        _position = PointOf(to);
        return 0;
    }

    /// A line, or a curve with one or two control points before its end.
    int CurveTo(std::initializer_list<FT_Vector> points) {
        // The curve is computed from its start at every step, while _position moves along with the
        // short lines.
        const Vector2 start = _position;
        const int steps = points.size() == 1 ? 1 : 8;
        for (int step = 1; step <= steps; ++step) {
            const float share = static_cast<float>(step) / static_cast<float>(steps);
            // Filled anew for each step because the loop below overwrites it.
            Vector2 curve[4] = {start};
            std::ranges::transform(points, curve + 1,
                                   [this](const FT_Vector& point) { return PointOf(point); });
            // De Casteljau's method: neighbours are blended until one point is left. Halfway along
            // a curve with the values 0, 4, 4, the first round gives 2, 4 and the second 3.
            for (size_t last = points.size(); last > 0; --last) {
                for (size_t i = 0; i < last; ++i) curve[i] = Lerp(curve[i], curve[i + 1], share);
            }
            _field.AddLine(_position, curve[0]);
            _position = curve[0];
        }
        return 0;
    }

    DistanceField& _field;
    const Vector2 _origin;
    Vector2 _position;
};

}  // namespace

// Owns the FreeType library and the face. The face reads from the given bytes without copying
// them, so they must outlive it.
struct Font::Face {
    explicit Face(std::string_view file) {
        const auto* bytes = reinterpret_cast<const FT_Byte*>(file.data());
        if (FT_Init_FreeType(&Library) != 0)
            throw Runtime::InvalidOperationException("FreeType does not start");
        if (FT_New_Memory_Face(Library, bytes, static_cast<FT_Long>(file.size()), 0, &Handle) != 0 ||
            !FT_IS_SCALABLE(Handle)) {
            // The destructor does not run when the constructor throws, so the library is released
            // here. That also closes a face that was opened but is not scalable.
            FT_Done_FreeType(Library);
            throw Runtime::FormatException("This is no scalable font");
        }
        FT_Set_Pixel_Sizes(Handle, 0, GlyphAtlas::FontPixels);
    }
    Face(const Face&) = delete;
    ~Face() { FT_Done_FreeType(Library); }

    // From font units to ems: 500 units of 1000 are 0.5.
    float Share(FT_Pos units) const { return static_cast<float>(units) / Handle->units_per_EM; }

    FT_Library Library = nullptr;
    FT_Face Handle = nullptr;
};

// _face reads from _file, so _file must be declared first and must not change afterwards.
Font::Font(std::string file, std::shared_ptr<GlyphAtlas> atlas)
    : _file(std::move(file)), _atlas(std::move(atlas)), _face(std::make_unique<Face>(_file)) {
    const FT_Face face = _face->Handle;
    _ascent = _face->Share(face->ascender);
    // FreeType counts the descender upwards, usually as a negative number; here it becomes a
    // depth.
    _descent = -_face->Share(face->descender);
    // The height runs from baseline to baseline. In ems, 1.2 with an ascent of 0.9 and a descent
    // of 0.2 leaves a gap of 0.1.
    _lineGap = std::max(0.f, _face->Share(face->height) - _ascent - _descent);
    const bool hasCapitals = FT_Load_Char(face, 'H', FT_LOAD_NO_SCALE) == 0;
    _capitalHeight = hasCapitals ? _face->Share(face->glyph->metrics.horiBearingY) : _ascent;
}

// Stands here because the unique_ptr can delete a Face only where the struct is complete.
Font::~Font() = default;

bool Font::Has(char32_t character) const {
    // Index 0 is the glyph for missing characters.
    return FT_Get_Char_Index(_face->Handle, character) != 0;
}

// Chosen per character, so one that the bold font lacks still comes from this font.
Font& Font::For(char32_t character, bool isBold) {
    return isBold && Bold && Bold->Has(character) ? *Bold : *this;
}

// Characters with the same glyph share one entry. A glyph that failed is kept too, so it is not
// tried again.
const Glyph& Font::Get(char32_t character) {
    const uint32_t index = FT_Get_Char_Index(_face->Handle, character);
    const auto found = _glyphs.find(index);
    return found != _glyphs.end() ? found->second : _glyphs.emplace(index, Draw(index)).first->second;
}

// Indices count within one face, so both glyphs must come from this font.
float Font::Kerning(const Glyph& first, const Glyph& second) const {
    FT_Vector kerning{};
    FT_Get_Kerning(_face->Handle, first.Index, second.Index, FT_KERNING_UNSCALED, &kerning);
    return _face->Share(kerning.x);
}

Glyph Font::Draw(uint32_t index) const {
    Glyph glyph;
    glyph.Index = index;
    const FT_GlyphSlot slot = _face->Handle->glyph;
    if (FT_Load_Glyph(_face->Handle, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return glyph;
    constexpr float texel = 1.f / GlyphAtlas::FontPixels;
    // The advance is in 65536ths of a pixel: 1310720 is 20 pixels.
    glyph.Advance = static_cast<float>(slot->linearHoriAdvance) / 65536 * texel;
    // A space, for example, keeps its advance and takes no room in the atlas.
    if (slot->outline.n_points == 0) return glyph;

    FT_BBox box;
    FT_Outline_Get_CBox(&slot->outline, &box);
    // The box is rounded outwards to whole pixels, then widened by the spread for the fading edge.
    // From -10 to 650 in 64ths becomes -1 to 11, so 12 pixels plus the spread on both sides.
    const int left = static_cast<int>(box.xMin >> 6) - GlyphAtlas::Spread;
    const int bottom = static_cast<int>(box.yMin >> 6) - GlyphAtlas::Spread;
    const int width = static_cast<int>((box.xMax + 63) >> 6) + GlyphAtlas::Spread - left;
    const int height = static_cast<int>((box.yMax + 63) >> 6) + GlyphAtlas::Spread - bottom;
    DistanceField field(width, height, GlyphAtlas::Spread);
    OutlinePen(field, {static_cast<float>(left), static_cast<float>(bottom)}).Draw(slot->outline);

    if (const auto place = _atlas->Add(width, height, field.Pixels().data())) {
        glyph.TexCoords = *place;
        glyph.Area = {left * texel, bottom * texel, width * texel, height * texel};
    } else {
        // The glyph keeps its advance, so the text around it does not move.
        Console::Warning("The glyph atlas is full: a letter stays unseen");
    }
    return glyph;
}

}  // namespace Engine
