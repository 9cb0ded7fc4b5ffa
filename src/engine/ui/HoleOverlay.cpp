/*
 * Covers a rectangle with one quad and leaves the cutting of the holes to the shader, which gets a
 * texture slot for each. Paint() writes scale and offset of the slots into the graphic's own
 * material, while Catches() tests the same holes on its own, as plain rectangles whatever their
 * shape.
 */
#include "engine/ui/HoleOverlay.h"

#include <algorithm>
#include <array>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/SpriteMesh.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(HoleOverlay::Hole, "Engine.HoleOverlay.Hole") {
    type.member("Center", &HoleOverlay::Hole::Center);
    type.member("Size", &HoleOverlay::Hole::Size);
    type.member("LetsTapsThrough", &HoleOverlay::Hole::LetsTapsThrough);
}

DESCRIBE(HoleOverlay, "Engine.HoleOverlay") {
    type.base<Graphic>();
    type.member("Holes", &HoleOverlay::Holes);
    type.member("Shapes", &HoleOverlay::Shapes);
}

HoleOverlay::HoleOverlay() {
    Color = {0, 0, 0, 0.7f};
    Material = Engine::Material(Shader::Holes);
}

bool HoleOverlay::Catches(Vector2 point) const {
    // Holes that are not cut must not let taps through either.
    const size_t count = std::min(Holes.size(), MaxHoles);
    const bool isInHole =
        std::any_of(Holes.begin(), Holes.begin() + static_cast<std::ptrdiff_t>(count), [&](const Hole& hole) {
            const Vector2 corner = hole.Center - hole.Size / 2;
            return hole.LetsTapsThrough && Rect{corner.X, corner.Y, hole.Size.X, hole.Size.Y}.Contains(point);
        });
    return !isInHole && Graphic::Catches(point);
}

void HoleOverlay::Paint(const Painter& painter) {
    static constexpr std::array slots{"_MainTex", "_Texture_1", "_Texture_2", "_Texture_3"};
    const Rect area = Owner().Transform.GetRect();
    for (size_t i = 0; i < MaxHoles; ++i) {
        Material::TextureSlot& slot = Material.GetTexture(slots[i]);
        // All four slots are written anew each time, so that a hole or shape that was removed
        // leaves nothing behind.
        slot = {.Texture = i < Shapes.size() ? Shapes[i]->Texture : nullptr, .Scale = {}, .Offset = {}};
        if (i >= Holes.size() || Holes[i].Size.X <= 0 || Holes[i].Size.Y <= 0) continue;
        // The slot runs from 0 to 1 over the hole.
        const Vector2 corner = Holes[i].Center - Holes[i].Size / 2;
        // Maps the cover's 0 to 1 onto the hole's. With a cover from 0 to 1000 and a hole from 200
        // to 400, the scale is 5 and the offset -1: 0.2 of the cover gives 0, and 0.4 gives 1.
        slot.Scale = {area.Width / Holes[i].Size.X, area.Height / Holes[i].Size.Y};
        slot.Offset = {(area.X - corner.X) / Holes[i].Size.X, (area.Y - corner.Y) / Holes[i].Size.Y};
    }
    Mesh mesh;
    // Without a sprite the texture coordinates run from 0 to 1 over the area, as the slots expect.
    SpriteMesh(mesh, nullptr, area, Color).Stretch();
    painter.Draw(mesh, nullptr, Material);
}

}  // namespace Engine
