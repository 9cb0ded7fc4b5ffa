#pragma once

#include "engine/ui/Graphic.h"

namespace Engine {

/// Blurs everything that its camera has drawn before it, over the camera's whole part of the screen.
class BlurBehind final : public Graphic {
public:
    BlurBehind() { RaycastTarget = false; }

    /// From 0, nothing, to 1.
    float Strength = 1;
    /// Added to the blurred picture by its opacity; Color multiplies it.
    Engine::Color AdditiveColor = Engine::Color::Clear();

    void Paint(const Painter& painter) override;
};

}  // namespace Engine
