#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/ui/Graphic.h"

namespace Engine {

class Sprite;

/// A dark cover over its object's rectangle, with up to four holes through which the player sees what lies
/// below, and touches it where the hole allows.
class HoleOverlay final : public Graphic {
public:
    static constexpr size_t MaxHoles = 4;

    struct Hole {
        /// In the object's own space.
        Vector2 Center;
        Vector2 Size;
        bool LetsTapsThrough = true;
    };

    HoleOverlay();

    /// Those beyond the fourth are not cut.
    std::vector<Hole> Holes;
    /// Stretched over the holes, in their order, and open where they are opaque. Further holes are ellipses.
    std::vector<Asset<Sprite>> Shapes;

    bool Catches(Vector2 point) const override;
    void Paint(const Painter& painter) override;
};

}  // namespace Engine
