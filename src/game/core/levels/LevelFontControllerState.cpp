/*
 * Registers the saved font size, along with the base state, under names for the runtime.
 */
#include "game/core/levels/LevelFontControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelFontControllerState, "Rerorod.Core.Controller.LevelFontControllerState") {
    type.base<BaseState>();
    type.member("FontSize", &LevelFontControllerState::FontSize);
}

}  // namespace Rerorod
