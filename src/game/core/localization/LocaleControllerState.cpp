/*
 * Describes the state's own member by name, on top of what BaseState describes.
 */
#include "game/core/localization/LocaleControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LocaleControllerState, "Rerorod.Core.Controller.State.LocaleControllerState") {
    type.base<BaseState>();
    type.member("CurrentLocale", &LocaleControllerState::CurrentLocale);
}

}  // namespace Rerorod
