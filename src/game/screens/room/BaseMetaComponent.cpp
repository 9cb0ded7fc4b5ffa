/*
 * Describes BaseMetaComponent to the runtime as a GameComponent, without the template between
 * them.
 */
#include "game/screens/room/BaseMetaComponent.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseMetaComponent, "Rerorod.Room.BaseMetaComponent") {
    type.base<GameComponent>();
}

}  // namespace Rerorod
