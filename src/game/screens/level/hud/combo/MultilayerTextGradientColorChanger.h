#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class MultilayerText;

/// Walks the gradient of some layered texts round the colour wheel, a step with each call.
class MultilayerTextGradientColorChanger : public Engine::Component {
public:
    /// Degrees that each step takes away.
    float HueChangeOffset = -20;
    int32_t GradientLayer = 4;
    std::vector<Engine::Ref<MultilayerText>> Texts;

    /// A reset goes back to red.
    void SetTextColor(bool reset);
    static void ApplyColor(MultilayerText& text, float hue, int32_t layer);
    /// As strong and as bright, but of that hue, in degrees, and opaque.
    static Engine::Color ShiftHue(Engine::Color color, float hue);

private:
    float _hue = 0;
};

}  // namespace Rerorod
