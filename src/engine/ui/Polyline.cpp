/*
 * Turns its points into a stroke of one width and colour. The mesh is kept between frames and made
 * anew only when points, width or colour differ from the last time; the colour counts because it
 * is stored in the stroke's points.
 */
#include "engine/ui/Polyline.h"

#include "engine/ui/Stroke.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(Polyline, "Engine.Polyline") {
    type.base<Graphic>();
    type.member("Points", &Polyline::Points);
    type.member("Width", &Polyline::Width);
}

void Polyline::Paint(const Painter& painter) {
    if (_made.Update(Points, Width, Color)) {
        std::vector<StrokePoint> path;
        for (Vector2 point : Points) path.push_back({point, Width, Color});
        _mesh.Clear();
        AddStroke(_mesh, path, 2);
    }
    painter.Draw(_mesh, nullptr, Material);
}

}  // namespace Engine
