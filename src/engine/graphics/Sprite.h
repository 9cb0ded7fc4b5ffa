#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/math/Rect.h"

namespace Engine {

class Texture;

/// Widths of the four margins that keep their size when a sprite is stretched, in pixels of the sprite.
struct Borders {
    float Left = 0;
    float Bottom = 0;
    float Right = 0;
    float Top = 0;

    bool operator==(const Borders&) const = default;
};

/// A named picture as widgets and scenes use it: a texture or a part of one, with the point that stands for
/// its position and the margins that do not stretch.
class Sprite {
public:
    /// The whole texture, its position in the middle.
    Sprite(std::string name, std::shared_ptr<Engine::Texture> texture);

    /// From the bytes of a PNG, JPEG or SVG file. A broken one gives a visible substitute and a line in the
    /// console. An SVG can carry its own borders (left, bottom, right, top) and pivot in its first element:
    ///     <svg width="96" height="96" data-border="24 24 24 24" data-pivot="0.5 0">
    static std::shared_ptr<Sprite> Load(std::string name, std::string_view file);
    /// A visible picture in place of one that is missing. The caller says so in the console.
    static std::shared_ptr<Sprite> Substitute(std::string name);

    Vector2 Size() const { return Region.Size(); }
    /// The region in texture coordinates.
    Rect TexCoords() const;

    std::string Name;
    std::shared_ptr<Engine::Texture> Texture;
    /// The part of the texture that is seen, in its pixels, from the lower left corner.
    Rect Region;
    /// From (0, 0), lower left, to (1, 1).
    Vector2 Pivot{0.5f, 0.5f};
    Borders Border;
};

}  // namespace Engine
