/*
 * Describes the marker component to the runtime, with Engine::Component as its base.
 */
#include "game/basics/SpaceItem.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpaceItem, "Rerorod.SpaceItem") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
