#pragma once

#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Remembered.h"
#include "engine/ui/SpriteMesh.h"

namespace Engine {

enum class ImageType : int32_t {
    Simple,
    Sliced,  // the sprite's borders keep their size
    Tiled,
    Filled,  // only a share of it, see FillAmount
};
enum class FillMethod : int32_t { Linear, Radial };

/// A picture on a canvas, as large as its object's rectangle. Without a sprite it is a plain area of its
/// colour.
class Image : public Graphic {
public:
    Asset<Engine::Sprite> Sprite;
    /// Seen in place of the sprite while it is set, as pictures of a button's states are. It is no part of
    /// the image itself: copies begin without it.
    Asset<Engine::Sprite> StateSprite;
    ImageType Type = ImageType::Simple;
    /// Keeps the picture's proportions inside the rectangle. For simple and filled ones.
    bool PreserveAspect = false;

    // Of sliced images
    float BorderScale = 1;
    bool FillCenter = true;

    // Of filled images
    float FillAmount = 1;
    Engine::FillMethod FillMethod = Engine::FillMethod::Linear;
    Side FillFrom = Side::Left;
    bool FillClockwise = true;

    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const override;
    void Paint(const Painter& painter) override;

private:
    const Asset<Engine::Sprite>& ShownSprite() const { return StateSprite ? StateSprite : Sprite; }
    Rect Area() const;

    Mesh _mesh;
    Remembered<Rect, Engine::Color, std::shared_ptr<Engine::Sprite>, ImageType, float, bool, float,
               Engine::FillMethod, Side, bool>
        _made;
};

}  // namespace Engine
