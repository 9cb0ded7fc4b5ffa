/*
 * Describes two UI types to the runtime, each with BaseUI as its base and no members of its own.
 */
#include "game/screens/room/hud/MetaTopUI.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MetaTopUI, "Rerorod.Room.UI.MetaTopUI") {
    type.base<BaseUI>();
}

DESCRIBE(IconsBlockUI, "Rerorod.Room.UI.IconsBlockUI") {
    type.base<BaseUI>();
}

}  // namespace Rerorod
