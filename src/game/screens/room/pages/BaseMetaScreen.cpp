/*
 * Describes the base of the pages to the runtime, with its screen type.
 */
#include "game/screens/room/pages/BaseMetaScreen.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseMetaScreen, "Rerorod.Room.UI.BaseMetaScreen") {
    type.base<GameComponent>();
    type.member("ScreenType", &BaseMetaScreen::ScreenType);
}

}  // namespace Rerorod
