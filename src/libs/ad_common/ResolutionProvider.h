/*
 * Gives the screen as a rectangle from 0, 0, read from the device's profile at each call.
 */
#pragma once

#include "engine/device/Device.h"

namespace Quenlor {

struct ResolutionProvider {
    /// In pixels.
    Engine::Rect CurrentResolution() const {
        const Engine::Screen& screen = Engine::Device::Shared().Profile.Screen;
        return {0, 0, static_cast<float>(screen.Width), static_cast<float>(screen.Height)};
    }
};

}  // namespace Quenlor
