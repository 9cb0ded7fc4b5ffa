#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Ref.h"

namespace Engine {

class SceneObject;

/// Taps an object as the player would, in the next frame. It is named by the end of its path
/// ("Settings/Close") or by the text on it ("Play"). Throws an InvalidOperationException that says why when
/// the player could not do it: it is not to be seen, lies behind something, or nothing there takes clicks.
void ClickAt(std::string_view pathOrText);
void ClickAt(SceneObject& object);
bool CanClickAt(SceneObject& object);
/// Empty when none of them is.
Ref<SceneObject> FirstClickable(const std::vector<Ref<SceneObject>>& objects);

}  // namespace Engine
