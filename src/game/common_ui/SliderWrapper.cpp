/*
 * Describes SliderWrapper as a plain component, without members of its own.
 */
#include "game/common_ui/SliderWrapper.h"

namespace Rerorod {

DESCRIBE(SliderWrapper, "Rerorod.Utils.ComponentWrappers.SliderWrapper") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
