#pragma once

#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {
class BlurBehind;
}

namespace Rerorod {

struct WindowShowBlur;

/// Lets the scene blur while a window lies over it, through the effect on its object. Old devices are spared
/// the work.
class ScreenBlurController : public Engine::Component {
public:
    // For windows that ask for a colour correction
    Engine::Color AdditiveColor = Engine::Color::Clear();
    Engine::Color Tint = Engine::Color::White();

    void OnStart() override;

private:
    void OnShowBlur(const WindowShowBlur& request);

    Engine::Ref<Engine::BlurBehind> _blur;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
