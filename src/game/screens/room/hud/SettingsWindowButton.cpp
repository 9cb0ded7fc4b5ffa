/*
 * Ties a button to the settings window through the room's windows helper; the listener replaces
 * earlier ones, so a second Init does not make one tap open it twice.
 */
#include "game/screens/room/hud/SettingsWindowButton.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartStarter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SettingsWindowButton, "Rerorod.Room.UI.SettingsWindowButton") {
    type.base<GameComponent>();
    type.member("Button", &SettingsWindowButton::Button);
}

void SettingsWindowButton::Init(StartStarter& starter) {
    Button->RemoveAllAndAddListener({starter.WindowsHelper.get(), &MetaWindowsHelper::ShowSettingsWindow});
}

}  // namespace Rerorod
