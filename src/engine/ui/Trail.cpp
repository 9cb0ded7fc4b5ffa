/*
 * Records where the object has been and draws a stroke through those places that changes width and
 * colour with their age. The late frame drops expired places and adds the current one at the
 * front, so the deque stays sorted from new to old. Painting then turns it into a mesh from
 * scratch.
 */
#include "engine/ui/Trail.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "engine/ui/Stroke.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(Trail, "Engine.Trail") {
    type.base<Graphic>();
    type.member("Seconds", &Trail::Seconds);
    type.member("StartWidth", &Trail::StartWidth);
    type.member("EndWidth", &Trail::EndWidth);
    type.member("EndColor", &Trail::EndColor);
}

void Trail::OnLateFrame() {
    const double now = Clock::Get().GameTime;
    while (!_places.empty() && now - _places.back().Time > Seconds) _places.pop_back();
    const Vector2 position = Owner().Transform.GetPosition();
    // An object at rest adds nothing, so its trail runs out behind it.
    if (_places.empty() || !(_places.front().Position == position)) _places.push_front({position, now});
}

void Trail::Paint(const Painter& painter) {
    if (_places.size() < 2 || Seconds <= 0) return;
    const double now = Clock::Get().GameTime;
    const float scale = Owner().Transform.LossyScale().X;
    std::vector<StrokePoint> path;
    for (const Place& place : _places) {
        // With 0.5 seconds, a place 0.25 seconds old has an age of 0.5, and the default width of
        // 20 is down to 10.
        const float age = std::clamp(static_cast<float>(now - place.Time) / Seconds, 0.f, 1.f);
        path.push_back({place.Position, std::lerp(StartWidth, EndWidth, age) * scale,
                        Color * Lerp(Engine::Color::White(), EndColor, age)});
    }
    Mesh mesh;
    AddStroke(mesh, path, 2 * scale);
    Painter inWorld = painter;
    // The places are in world space already; the object's own placement would move them a second
    // time.
    inWorld.Place = {};
    inWorld.Draw(mesh, nullptr, Material);
}

}  // namespace Engine
