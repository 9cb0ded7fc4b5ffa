/*
 * Switches the button off and leaves it to an updater to call Unlock; that updater exists just as
 * long as the lock.
 */
#include "game/common_ui/ButtonTemporaryLocker.h"

#include "engine/ui/widgets/Button.h"

namespace Rerorod {

DESCRIBE(ButtonTemporaryLocker, "Rerorod.Utils.UI.ButtonTemporaryLocker") {
    type.base<Engine::Component>();
    type.member("Button", &ButtonTemporaryLocker::Button);
}

void ButtonTemporaryLocker::Lock(float lockTime) {
    // Only the first lock looks at the button; a second one would remember its own false.
    if (!_updater) _prevButtonState = Button->Interactable;
    Button->Interactable = false;
    _updater.emplace([this] { Unlock(); }, 1.0f, lockTime);
    _updater->Start();
}

void ButtonTemporaryLocker::Unlock() {
    if (!_updater) return;
    _updater.reset();
    Button->Interactable = _prevButtonState;
}

}  // namespace Rerorod
