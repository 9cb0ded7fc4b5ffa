/*
 * Ties a button to the profile window through the room's windows helper; the listener replaces
 * earlier ones, so a second Init does not make one tap open it twice.
 */
#include "game/screens/room/hud/ProfileWindowButton.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartStarter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ProfileWindowButton, "Rerorod.Room.UI.ProfileWindowButton") {
    type.base<GameComponent>();
    type.member("Button", &ProfileWindowButton::Button);
}

void ProfileWindowButton::Init(StartStarter& starter) {
    Button->RemoveAllAndAddListener({starter.WindowsHelper.get(), &MetaWindowsHelper::ShowProfileWindow});
}

}  // namespace Rerorod
