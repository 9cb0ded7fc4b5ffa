/*
 * Fills a mesh with a sprite laid over an area in one of several ways. The constructor empties the
 * mesh and takes down area, texture coordinates and colour; one of the shaping methods then adds
 * the geometry. They all reckon in shares from 0 to 1 of the area and of the picture, which At()
 * turns into real positions and texture coordinates.
 */
#include "engine/ui/SpriteMesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Engine {

SpriteMesh::SpriteMesh(Mesh& mesh, const Sprite* sprite, Rect area, Color color)
    : _mesh(mesh),
      _sprite(sprite),
      _area(area),
      _texCoords(sprite ? sprite->TexCoords() : Rect{0, 0, 1, 1}),
      _color(color.Packed()) {
    mesh.Clear();
}

Vertex SpriteMesh::At(Vector2 place, Vector2 part) const {
    // In an area that begins at 100 and is 200 wide, a place of 0.5 lies at 200.
    return {_area.Min() + _area.Size() * place, _texCoords.Min() + _texCoords.Size() * part, _color};
}

void SpriteMesh::AddPart(const Rect& place, const Rect& part) {
    _mesh.AddQuad(At(place.Min(), part.Min()), At({place.XMin(), place.YMax()}, {part.XMin(), part.YMax()}),
                  At(place.Max(), part.Max()), At({place.XMax(), place.YMin()}, {part.XMax(), part.YMin()}));
}

void SpriteMesh::Slice(float borderScale, bool fillCenter) {
    if (!_sprite || _sprite->Border == Borders()) return Stretch();

    // Each axis has three pieces, in shares of the area and of the picture.
    struct Piece {
        float Place, Length;
        float Source, SourceLength;
    };
    const auto cut = [&](float low, float high, float length, float picture) -> std::array<Piece, 3> {
        // Borders shrink together when they don't fit: 20 and 20 in a length of 20 get a scale of
        // 0.5 and leave no middle. The lower bound avoids a division by zero on an axis without
        // borders.
        const float scale = std::min(borderScale, length / std::max(low + high, 1e-5f));
        const float middle = length - (low + high) * scale, whole = picture - low - high;
        // To squeeze the middle hard, the driver would take it from a small, blurred copy of the picture. It
        // looks alike from end to end: a part of it does.
        const float shown = std::min(whole, 2 * middle / scale);
        return {
            {{0, low * scale / length, 0, low / picture},
             {low * scale / length, middle / length, (low + (whole - shown) / 2) / picture, shown / picture},
             {1 - high * scale / length, high * scale / length, 1 - high / picture, high / picture}}};
    };
    const Borders& border = _sprite->Border;
    const auto columns = cut(border.Left, border.Right, _area.Width, _sprite->Size().X);
    const auto rows = cut(border.Bottom, border.Top, _area.Height, _sprite->Size().Y);
    for (const Piece& x : columns) {
        for (const Piece& y : rows) {
            // Comparing addresses works because both loops go by reference.
            const bool isCenter = &x == &columns[1] && &y == &rows[1];
            if (x.Length <= 0 || y.Length <= 0 || (isCenter && !fillCenter)) continue;
            AddPart({x.Place, y.Place, x.Length, y.Length},
                    {x.Source, y.Source, x.SourceLength, y.SourceLength});
        }
    }
}

void SpriteMesh::Tile() {
    if (!_sprite) return Stretch();
    // With four corners each they make 64,000 vertices, which 16-bit indices can still tell apart.
    constexpr float MaxTiles = 16'000;  // that a mesh has room for
    Vector2 tiles{_area.Width / _sprite->Size().X, _area.Height / _sprite->Size().Y};
    const float count = std::ceil(tiles.X) * std::ceil(tiles.Y);
    // Too many tiles become fewer, larger ones: 200 by 320 is four times the limit, so both are
    // divided by 4, giving 50 by 80. The factor 2 leaves room for rounding up, which can at most
    // double each count that is 1 or more.
    if (count > MaxTiles) tiles = tiles / (2 * std::sqrt(count / MaxTiles));
    // A count below 1 still takes a whole row or column, so the other needs its own limit: 0.5 by
    // 100,000 shrinks to 0.1 by 20,000, still too many. An empty sprite size fails the test for
    // finite numbers.
    const bool hasRoom = std::isfinite(count) && tiles.X <= MaxTiles && tiles.Y <= MaxTiles;
    if (!hasRoom) return Stretch();
    // Whole numbers count them: shares that add up would round to a row or a column too many.
    for (int row = 0; static_cast<float>(row) < tiles.Y; ++row) {
        for (int column = 0; static_cast<float>(column) < tiles.X; ++column) {
            const Vector2 start{static_cast<float>(column), static_cast<float>(row)};
            // The last tile is cut, not squeezed: of 2.5 columns, the third shows the first half
            // of the picture.
            const Vector2 part{std::min(tiles.X - start.X, 1.0f), std::min(tiles.Y - start.Y, 1.0f)};
            AddPart({start.X / tiles.X, start.Y / tiles.Y, part.X / tiles.X, part.Y / tiles.Y},
                    {0, 0, part.X, part.Y});
        }
    }
}

void SpriteMesh::FillTowards(Side from, float amount) {
    const bool isFlat = from == Side::Left || from == Side::Right;
    const float start = from == Side::Right || from == Side::Top ? 1 - amount : 0;
    // Place and picture share one rectangle, so the picture is uncovered rather than stretched:
    // 0.3 from the right shows 0.7 to 1 of both.
    const Rect part = isFlat ? Rect{start, 0, amount, 1} : Rect{0, start, 1, amount};
    if (amount > 0) AddPart(part, part);
}

// Builds a fan of triangles around the centre, with a point on the rim at the start, at each
// corner passed and at the end. Half a turn clockwise from the top has rim points at 0, 1, 3 and 4
// eighths: top middle, two right corners, bottom middle, which makes three triangles.
void SpriteMesh::FillAround(Side from, float amount, bool clockwise) {
    if (amount >= 1) return Stretch();
    if (amount <= 0) return;
    // Angles count in eighths of a turn, so that the corners lie at the odd ones.
    const float start = from == Side::Right ? 0.f : from == Side::Top ? 2.f : from == Side::Left ? 4.f : 6.f;
    const float turn = clockwise ? -1.f : 1.f;
    const auto addRim = [&](float eighths) {
        const float angle = (start + turn * eighths) * std::numbers::pi_v<float> / 4;
        const Vector2 direction{std::cos(angle), std::sin(angle)};
        // Dividing by the larger component moves the point from the circle to the square around
        // it. As these are shares, the diagonals meet the corners of an area of any proportions.
        const Vector2 rim = direction / std::max(std::abs(direction.X), std::abs(direction.Y));
        const Vector2 share = rim * 0.5f + Vector2{0.5f, 0.5f};
        _mesh.Vertices.push_back(At(share, share));
    };
    _mesh.Vertices.push_back(At({0.5f, 0.5f}, {0.5f, 0.5f}));
    addRim(0);
    // Stops short of the end, so that a fill ending at a corner doesn't add it twice.
    for (float corner = 1; corner < amount * 8; corner += 2) addRim(corner);
    addRim(amount * 8);
    for (uint16_t i = 2; i < _mesh.Vertices.size(); ++i) {
        // Index 0 is the centre only because the constructor emptied the mesh.
        _mesh.Indices.insert(_mesh.Indices.end(), {0, static_cast<uint16_t>(i - 1), i});
    }
}

}  // namespace Engine
