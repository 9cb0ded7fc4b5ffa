/*
 * Turns a sprite into one coloured, textured quad, placed by a matrix.
 */
#include "engine/motion/SpriteQuad.h"

namespace Engine {

void AddSprite(Mesh& mesh, const Sprite& sprite, const Matrix& place, Color color) {
    const Rect part = sprite.TexCoords();
    // With size 100 by 40 and pivot (0.5, 0.5), share (0, 0) gives (-50, -20) before the matrix
    // applies.
    const auto corner = [&, packed = color.Packed()](Vector2 share) {
        return Vertex{place.Apply(sprite.Size() * (share - sprite.Pivot)), part.Min() + part.Size() * share,
                      packed};
    };
    mesh.AddQuad(corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0}));
}

}  // namespace Engine
