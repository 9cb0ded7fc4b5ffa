#pragma once

namespace Engine {

/// Hands on what happened to the window since the last call: pointers, keys and text to the input, focus,
/// pause and closing to the world. Call it before each frame.
void PumpWindowEvents();
/// Sleeps until there is something to hand on; false when nothing came in that time.
bool WaitForWindowEvent(double seconds);

/// Asks the device for its on-screen keyboard, where it has one.
void ShowKeyboard(bool show);

}  // namespace Engine
