/*
 * Describes GameComponent to the runtime as a kind of Engine::Component.
 */
#include "game/core/windows/GameComponent.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(GameComponent, "Rerorod.Utils.GameComponent") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
