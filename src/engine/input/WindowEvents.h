#pragma once

namespace Engine {

/// Hands on what happened to the window since the last call: pointers, keys and text to the input, focus,
/// pause and closing to the world. Call it before each frame.
void PumpWindowEvents();

/// Asks the device for its on-screen keyboard, where it has one.
void ShowKeyboard(bool show);

}  // namespace Engine
