#pragma once

#include "engine/scenes/Scenes.h"
#include "engine/tasks/Waits.h"

namespace Rerorod {

/// The base of components that a designer puts into the first scene and that stay from then on, through all
/// scene loads: `class SoundManager : public ImmortalSingleton<SoundManager>`. When another scene brings a
/// second one, that one goes, with its object.
template <class T>
class ImmortalSingleton : public Engine::Component {
public:
    /// Empty while there is none.
    static Engine::Ref<T> Instance() {
        if (!_instance && Engine::World::Exists()) _instance = Engine::World::Get().FindComponent<T>();
        return _instance;
    }

    void OnCreate() override {
        if (Instance() != static_cast<T*>(this)) return Owner().Destroy();
        Owner().SurviveSceneLoads();
        Engine::Scenes::Get().OnLoaded({this, &ImmortalSingleton::OnSceneLoaded});
        AfterLevelStarted();
    }

protected:
    /// At its creation, and a frame after each scene load.
    virtual void AfterLevelStarted() {}

private:
    void OnSceneLoaded(Engine::Scene&, Engine::SceneMode) { AwaitLevelStart().Forget(); }
    Engine::Task<> AwaitLevelStart() {
        co_await Engine::NextFrame();
        if (!IsDestroyed() && IsEnabled()) AfterLevelStarted();
    }

    static inline Engine::Ref<T> _instance;
};

}  // namespace Rerorod
