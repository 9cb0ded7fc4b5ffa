#pragma once

#include <deque>

#include "engine/ui/Graphic.h"

namespace Engine {

/// Follows the way that its object has gone, and fades behind it.
class Trail final : public Graphic {
public:
    Trail() { RaycastTarget = false; }

    /// How long a place stays visible, in game time.
    float Seconds = 0.5f;
    /// At the object, and where the trail ends.
    float StartWidth = 20;
    float EndWidth = 0;
    /// Multiplies the colour towards the end.
    Engine::Color EndColor = Engine::Color::Clear();

    /// Begins anew where the object stands, as after a jump.
    void Clear() { _places.clear(); }

    void OnEnable() override { Clear(); }
    void OnLateFrame() override;
    void Paint(const Painter& painter) override;

private:
    struct Place {
        Vector2 Position;  // in the world
        double Time;
    };
    std::deque<Place> _places;  // the newest first
};

}  // namespace Engine
