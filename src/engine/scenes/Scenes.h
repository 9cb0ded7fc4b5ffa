#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/World.h"
#include "engine/tasks/Task.h"
#include "runtime/Delegate.h"

namespace Engine {

enum class SceneMode : int32_t {
    Single,    // closes all others first
    Additive,  // joins those that are open
};

/// Opens and closes scenes by name. No load or unload ends in the frame in which it began; when a load ends,
/// all start hooks of the scene have run. What a scene consists of comes from its template.
class Scenes {
public:
    /// Those of the running world.
    static Scenes& Get();

    /// Puts the scene's objects under the given root; throws when there is no such scene.
    std::function<void(const std::string& name, SceneObject& root)> Build;

    /// `progress`, when given, is called with 0 to 1.
    Task<Scene*> Load(std::string name, SceneMode mode = SceneMode::Additive,
                      std::function<void(float)> progress = nullptr);
    Task<> Unload(std::string name);

    /// Hears of every loaded scene, right after its objects have been created and before they start; the
    /// objects of scenes that it replaced are gone by then.
    using Listener = Runtime::Delegate<void(Scene&, SceneMode)>;
    void OnLoaded(const Listener& listener);

private:
    std::vector<Listener> _listeners;
};

}  // namespace Engine
