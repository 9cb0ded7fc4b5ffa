#pragma once

#include "engine/objects/World.h"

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
        if (Instance() == static_cast<T*>(this))
            Owner().SurviveSceneLoads();
        else
            Owner().Destroy();
    }

private:
    static inline Engine::Ref<T> _instance;
};

}  // namespace Rerorod
