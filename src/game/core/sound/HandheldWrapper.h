#pragma once

#include "engine/device/Device.h"

namespace Rerorod {

/// The device's own plain buzz, whatever the player has set. The game's patterns are the
/// VibrationController's.
struct HandheldWrapper {
    static constexpr bool Available = true;

    static void Vibrate() {
        constexpr int Milliseconds = 400;
        Engine::Device::Shared().Vibrate({0, Milliseconds});
    }
};

}  // namespace Rerorod
