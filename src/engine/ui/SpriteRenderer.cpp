/*
 * Shows a sprite in the world, sized by its own dimensions or by an override. The area around the
 * pivot serves both hit testing and painting, so flips have to be worked into it as well as into
 * the vertices. The mesh is kept between frames and built again when the area, colour, sprite or a
 * flip differs.
 */
#include "engine/ui/SpriteRenderer.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/SpriteMesh.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(SpriteRenderer, "Engine.SpriteRenderer") {
    type.base<Graphic>();
    type.member("Sprite", &SpriteRenderer::Sprite);
    type.member("FlipX", &SpriteRenderer::FlipX);
    type.member("FlipY", &SpriteRenderer::FlipY);
    type.member("Size", &SpriteRenderer::Size);
    type.member("SortingLayer", &SpriteRenderer::SortingLayer);
    type.member("SortingOrder", &SpriteRenderer::SortingOrder);
}

Vector2 SpriteRenderer::PreferredSize(float) const {
    return Sprite ? Sprite->Size() : Vector2();
}

// A flip mirrors the pivot too, so that the same spot of the picture stays on the object. With a
// width of 100 and a pivot of 0.25 the area begins at -25, and flipped at -75.
Rect SpriteRenderer::Area() const {
    if (!Sprite) return {};
    const Vector2 size = Size.value_or(Sprite->Size());
    const Vector2 pivot{FlipX ? 1 - Sprite->Pivot.X : Sprite->Pivot.X,
                        FlipY ? 1 - Sprite->Pivot.Y : Sprite->Pivot.Y};
    return {-size.X * pivot.X, -size.Y * pivot.Y, size.X, size.Y};
}

void SpriteRenderer::Paint(const Painter& painter) {
    const Rect area = Area();
    // Without a sprite the area is empty, so this also guards the use of the sprite below.
    if (area.Width <= 0 || area.Height <= 0) return;
    if (_made.Update(area, Color, Sprite, FlipX, FlipY)) {
        SpriteMesh(_mesh, Sprite.get(), area, Color).Slice(1, true);
        // Twice the centre minus a coordinate mirrors it: in an area from -25 to 75 the sum is 50,
        // and -25 becomes 75.
        const Vector2 middle = area.Center() * 2;
        for (Vertex& vertex : _mesh.Vertices) {
            if (FlipX) vertex.Position.X = middle.X - vertex.Position.X;
            if (FlipY) vertex.Position.Y = middle.Y - vertex.Position.Y;
        }
    }
    painter.Draw(_mesh, Sprite->Texture, Material);
}

}  // namespace Engine
