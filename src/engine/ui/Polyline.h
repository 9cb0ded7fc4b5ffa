#pragma once

#include <vector>

#include "engine/ui/Graphic.h"
#include "engine/ui/Remembered.h"

namespace Engine {

/// A line through any number of points, given in its object's own space.
class Polyline final : public Graphic {
public:
    Polyline() { RaycastTarget = false; }

    std::vector<Vector2> Points;
    float Width = 10;

    void Paint(const Painter& painter) override;

private:
    Mesh _mesh;
    Remembered<std::vector<Vector2>, float, Engine::Color> _made;
};

}  // namespace Engine
