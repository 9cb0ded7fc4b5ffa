/*
 * Loads and unloads scenes as tasks spread over frames. Load opens an inactive scene, has Build
 * fill it, activates it, tells the listeners and waits for the start hooks before it returns the
 * scene.
 */
#include "engine/scenes/Scenes.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "engine/tasks/Waits.h"

namespace Engine {

Scenes& Scenes::Get() {
    return World::Get().Part<Scenes>();
}

void Scenes::OnLoaded(const Listener& listener) {
    if (std::find(_listeners.begin(), _listeners.end(), listener) == _listeners.end())
        _listeners.push_back(listener);
}

Task<Scene*> Scenes::Load(std::string name, SceneMode mode, std::function<void(float)> progress) {
    const auto report = [&](float share) {
        if (progress) progress(share);
    };
    report(0);
    co_await NextFrame();
    World& world = World::Get();
    if (mode == SceneMode::Single) world.CloseAllScenes();
    report(0.5f);

    const std::shared_ptr<Scene> scene = world.OpenScene(name);
    scene->Root().SetActive(false);  // so that no hook runs before the whole scene is there
    try {
        Build(name, scene->Root());
    } catch (...) {
        // A half-built scene is closed before the failure reaches whoever awaits the load.
        world.CloseScene(*scene);
        throw;
    }
    scene->Root().SetActive(true);
    // A listener may add another, which would upset a loop over the list itself.
    const std::vector<Listener> listeners = _listeners;
    for (const Listener& listener : listeners) Guard([&] { listener(*scene, mode); });

    report(0.9f);
    co_await NextFrame();  // the start hooks come first in a frame
    report(1);
    co_return scene.get();
}

Task<> Scenes::Unload(std::string name) {
    co_await NextFrame();
    // Looked up after the wait, so a scene closed in the meantime counts as not open.
    const Scene* scene = World::Get().FindScene(name);
    if (!scene) throw Runtime::ArgumentException("No open scene is named '" + name + "'");
    World::Get().CloseScene(*scene);
    co_await NextFrame();
}

}  // namespace Engine
