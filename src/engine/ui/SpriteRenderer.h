#pragma once

#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Remembered.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// A picture in the world, one unit for each of its pixels, with the sprite's pivot on its object's position.
class SpriteRenderer : public Graphic, public Sortable {
public:
    SpriteRenderer() { RaycastTarget = false; }

    Asset<Engine::Sprite> Sprite;
    bool FlipX = false;
    bool FlipY = false;
    /// In place of the sprite's own; its borders do not stretch.
    std::optional<Vector2> Size;

    /// What it covers in its object's space.
    Rect Area() const;
    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const override;
    bool Catches(Vector2 point) const override { return Area().Contains(point); }
    void Paint(const Painter& painter) override;

private:
    Mesh _mesh;
    Remembered<Rect, Engine::Color, std::shared_ptr<Engine::Sprite>, bool, bool> _made;
};

}  // namespace Engine
