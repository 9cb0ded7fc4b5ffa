#include "game/screens/level/BaseLevelComponent.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseLevelComponent, "Rerorod.Level.BaseLevelComponent") {
    type.base<GameComponent>();
}

}  // namespace Rerorod
