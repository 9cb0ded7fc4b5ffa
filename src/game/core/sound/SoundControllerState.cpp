/*
 * Describes the two audio switches to the type system by name, on top of what BaseState describes.
 */
#include "game/core/sound/SoundControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SoundControllerState, "Rerorod.Core.Controller.State.SoundControllerState") {
    type.base<BaseState>();
    type.member("SoundsEnabled", &SoundControllerState::SoundsEnabled);
    type.member("MusicEnabled", &SoundControllerState::MusicEnabled);
}

}  // namespace Rerorod
