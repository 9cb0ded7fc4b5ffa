#pragma once

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Color.h"

namespace Engine {

enum class Side : int32_t { Left, Right, Bottom, Top };

/// A picture laid over a rectangle in one of several ways, as triangles. Without a sprite the colour alone
/// fills it.
class SpriteMesh {
public:
    SpriteMesh(Mesh& mesh, const Sprite* sprite, Rect area, Color color);

    void Stretch() { AddPart({0, 0, 1, 1}, {0, 0, 1, 1}); }
    /// The sprite's borders keep their size, as long as there is room for them.
    void Slice(float borderScale, bool fillCenter);
    /// Over and over, at the sprite's own size, from the lower left corner.
    void Tile();
    /// A share of the picture, from one side towards the other.
    void FillTowards(Side from, float amount);
    /// A share of it like the hand of a clock wipes it, beginning at the middle of one side.
    void FillAround(Side from, float amount, bool clockwise);

private:
    /// Both as shares of the whole: the place in the area, and the part of the picture.
    void AddPart(const Rect& place, const Rect& part);
    Vertex At(Vector2 place, Vector2 part) const;

    Mesh& _mesh;
    const Sprite* _sprite;
    Rect _area;
    Rect _texCoords;
    uint32_t _color;
};

}  // namespace Engine
