#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/objects/Scene.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Scheduler.h"
#include "runtime/Delegate.h"

namespace Engine {

/// The points of a frame at which other parts of the engine do their work, in this order.
enum class FramePhase : int32_t {
    Input,   // after what other threads posted, before the start hooks
    Frame,   // before the components' frames
    Motion,  // after waiting tasks, before late frames
    Layout,
    Draw,
    Gui,  // before tasks that wait for the frame's end
    Count
};

/// The running game: its open scenes, its clock, its tasks, and the frame that moves them all. One world
/// exists at a time. The program steps it with the time that has passed; a test steps it by hand, as fast as
/// it likes. Its end announces quitting, destroys every object and lets go of every task.
class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    /// Throws an InvalidOperationException while no game is running.
    static World& Get() { return _current ? *_current : Missing(); }
    static bool Exists() { return _current != nullptr; }

    /// One frame that comes `seconds` after the last.
    void Step(double seconds = 1.0 / 60);
    /// As many frames as fit into the time.
    void Run(double seconds, double frameTime = 1.0 / 60);

    Engine::Clock Clock;
    Engine::Scheduler Scheduler;

    /// Calls the action in every frame at that point.
    void OnPhase(FramePhase phase, Runtime::Action action);
    void RemoveFromPhase(FramePhase phase, const Runtime::Action& action);

    /// The world's own T, made when it is first asked for: how other parts of the engine keep what belongs to
    /// one running game. They end after all objects, the youngest first.
    template <class T>
    T& Part() {
        for (const auto& [type, part] : _parts) {
            if (*type == typeid(T)) return *static_cast<T*>(part.get());
        }
        const auto part = std::make_shared<T>();
        _parts.emplace_back(&typeid(T), part);
        return *part;
    }
    /// Ends the world's own T; the next who asks gets a new one.
    void DropPart(const std::type_info& type);

    // Scenes. The one for persistent objects is always open and not among them.
    const std::vector<std::shared_ptr<Scene>>& Scenes() const { return _scenes; }
    std::shared_ptr<Scene> OpenScene(std::string name);
    void CloseScene(const Scene& scene);
    void CloseAllScenes();
    Scene* FindScene(std::string_view name) const;
    /// Takes new objects; an unnamed one when no scene is open.
    Scene& ActiveScene();
    void SetActiveScene(Scene& scene) { _activeScene = &scene; }
    Scene& PersistentScene() { return _persistentScene; }

    /// The first active component of that class, base or interface in any scene, persistent ones included.
    template <class T>
    Ref<T> FindComponent(Inactive inactive = Inactive::Skip) const {
        for (const Scene* scene : AllScenes()) {
            if (const Ref<T> found = scene->Root().GetComponentInChildren<T>(inactive)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<Ref<T>> FindComponents(Inactive inactive = Inactive::Skip) const {
        std::vector<Ref<T>> all;
        for (const Scene* scene : AllScenes()) {
            for (const Ref<T>& found : scene->Root().GetComponentsInChildren<T>(inactive))
                all.push_back(found);
        }
        return all;
    }

    // What happens to the whole program
    void SetPaused(bool paused);
    void SetFocus(bool focus);
    void WarnLowMemory();
    /// Announces the end and asks the main loop to stop.
    void Quit();
    /// Until Quit.
    bool IsPlaying() const { return _isPlaying; }

private:
    friend class Component;
    friend class SceneObject;

    [[noreturn]] static World& Missing();
    std::vector<const Scene*> AllScenes() const;
    void StartRunning(Component& component);
    void Bury(std::shared_ptr<Object> object) { _destroyed.push_back(std::move(object)); }
    void RunPhase(FramePhase phase);
    void RunStartHooks();
    template <class Hook>
    void RunFrames(const Hook& hook);
    void ForEachComponent(const std::function<void(Component&)>& action);
    void RemoveDestroyed();

    static inline World* _current = nullptr;
    std::vector<std::pair<const std::type_info*, std::shared_ptr<void>>> _parts;
    bool _isPlaying = true;
    bool _isPaused = false;
    bool _hasFocus = true;
    std::array<std::vector<Runtime::Action>, static_cast<size_t>(FramePhase::Count)> _phases;
    std::vector<std::shared_ptr<Component>> _toStart;
    std::vector<Component*> _running;  // some may have stopped: they leave at the frame's end
    std::vector<std::shared_ptr<Object>> _destroyed;
    std::vector<std::shared_ptr<Scene>> _scenes;
    Scene* _activeScene = nullptr;
    Scene _persistentScene{"Persistent"};
};

}  // namespace Engine
