#pragma once

#include "engine/ui/widgets/Slider.h"
#include "game/common_ui/BaseWrapper.h"

namespace Rerorod {

/// The base of what drives the slider on its object.
class SliderWrapper : public BaseWrapper<Engine::Slider> {
public:
    Engine::Ref<Engine::Slider> Slider() const { return Value(); }
};

}  // namespace Rerorod
