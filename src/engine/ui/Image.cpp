/*
 * Draws a sprite, or a plain area, in the way its type asks for. Paint() first finds the area,
 * then compares everything that shapes the mesh with the values of the last time, and has
 * SpriteMesh fill the mesh again only on a change. The material and the painter's tint take no
 * part in that, since they are applied with each draw.
 */
#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE_ENUM(ImageType, "Engine.ImageType", Simple, Sliced, Tiled, Filled)
DESCRIBE_ENUM(FillMethod, "Engine.FillMethod", Linear, Radial)
DESCRIBE_ENUM(Side, "Engine.Side", Left, Right, Bottom, Top)

DESCRIBE(Image, "Engine.Image") {
    type.base<Graphic>();
    type.member("Sprite", &Image::Sprite);
    type.member("Type", &Image::Type);
    type.member("PreserveAspect", &Image::PreserveAspect);
    type.member("BorderScale", &Image::BorderScale);
    type.member("FillCenter", &Image::FillCenter);
    type.member("FillAmount", &Image::FillAmount);
    type.member("FillMethod", &Image::FillMethod);
    type.member("FillFrom", &Image::FillFrom);
    type.member("FillClockwise", &Image::FillClockwise);
}

Vector2 Image::PreferredSize(float) const {
    // Goes by the sprite itself, not by the one shown for a state, so that a change of state
    // leaves the preferred size alone.
    return Sprite ? Sprite->Size() : Vector2();
}

Rect Image::Area() const {
    const Rect rect = Owner().Transform.GetRect();
    const Asset<Engine::Sprite>& sprite = ShownSprite();
    if (!PreserveAspect || !sprite || Type == ImageType::Sliced || Type == ImageType::Tiled) return rect;
    const Vector2 picture = sprite->Size();
    // The smaller ratio makes the whole picture fit: 50 by 50 in a rectangle of 200 by 100 gives
    // min(4, 2) = 2, so 100 by 100, centred.
    const Vector2 size = picture * std::min(rect.Width / picture.X, rect.Height / picture.Y);
    return {rect.Center().X - size.X / 2, rect.Center().Y - size.Y / 2, size.X, size.Y};
}

void Image::Paint(const Painter& painter) {
    const Rect area = Area();
    if (area.Width <= 0 || area.Height <= 0) return;
    const Asset<Engine::Sprite>& sprite = ShownSprite();
    // Whatever newly affects the mesh must be added here and to the type of _made, or the old mesh
    // stays. Sprites are compared by pointer, so a change inside one goes unnoticed.
    if (_made.Update(area, Color, sprite, Type, BorderScale, FillCenter, FillAmount, FillMethod, FillFrom,
                     FillClockwise)) {
        SpriteMesh picture(_mesh, sprite.get(), area, Color);
        // SpriteMesh counts on a share between 0 and 1.
        const float amount = std::clamp(FillAmount, 0.f, 1.f);
        switch (Type) {
            case ImageType::Simple:
                picture.Stretch();
                break;
            case ImageType::Sliced:
                picture.Slice(BorderScale, FillCenter);
                break;
            case ImageType::Tiled:
                picture.Tile();
                break;
            case ImageType::Filled:
                if (FillMethod == Engine::FillMethod::Linear)
                    picture.FillTowards(FillFrom, amount);
                else
                    picture.FillAround(FillFrom, amount, FillClockwise);
                break;
        }
    }
    painter.Draw(_mesh, sprite ? sprite->Texture : nullptr, Material);
}

}  // namespace Engine
