#pragma once

#include "engine/objects/Ref.h"

namespace Rerorod {

class WindowController;

/// Closes a window whose business has ended without a tap on it: a video is over, a flight has landed. Below
/// another window it cannot hide, and would come back with buttons that are used up; so it goes as soon as it
/// is on top again.
void HideWhenOnTop(const Engine::Ref<WindowController>& window);

}  // namespace Rerorod
