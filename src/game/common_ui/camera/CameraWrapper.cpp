/*
 * Describes the wrapper with Engine::Component as its base, not the BaseWrapper template.
 */
#include "game/common_ui/camera/CameraWrapper.h"

namespace Rerorod {

DESCRIBE(CameraWrapper, "Rerorod.Utils.ComponentWrappers.CameraWrapper") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
