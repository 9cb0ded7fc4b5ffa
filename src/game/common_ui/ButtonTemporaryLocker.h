#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "ql/core/IntervalAsyncUpdater.h"

namespace Engine {
class Button;
}

namespace Rerorod {

/// Keeps a button from reacting for some seconds of game time, so that a tap meant for what was there before
/// does not hit it.
class ButtonTemporaryLocker : public Engine::Component {
public:
    Engine::Ref<Engine::Button> Button;

    /// Locking anew only prolongs the time.
    void Lock(float lockTime);
    void Unlock();

private:
    std::optional<QL::IntervalAsyncUpdater> _updater;  // while it is locked
    bool _prevButtonState = true;
};

}  // namespace Rerorod
