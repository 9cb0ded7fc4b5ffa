#pragma once

#include "engine/objects/World.h"

namespace QL {

/// The base of components that exist once in the program: `class Music : public SingleBehaviour<Music>`. The
/// first who asks for the instance gets the one that lies in an open scene, or a new one on an object of its
/// own, "[Music]", which outlasts scene loads. Others may see it through an interface IT only.
template <class T, class IT = T>
class SingleBehaviour : public Engine::Component {
public:
    static IT& Instance() {
        if (!_instance) _instance = Engine::World::Get().template FindComponent<T>();
        if (!_instance) _instance = Create();
        return *_instance;
    }
    /// Empty when there is none yet.
    static Engine::Ref<IT> SafeInstance() { return _instance; }
    static bool HasInstance() { return static_cast<bool>(_instance); }

    void OnCreate() override { Owner().SurviveSceneLoads(); }

protected:
    static Engine::Ref<T> Create() {
        const auto owner = Engine::SceneObject::Create("[" + Runtime::ShortTypeName<T>() + "]");
        const Engine::Ref<T> created = owner->template AddComponent<T>();
        static_cast<SingleBehaviour&>(*created).Init();
        return created;
    }

private:
    /// For an instance that was not found in a scene.
    virtual void Init() {}

    static inline Engine::Ref<T> _instance;
};

}  // namespace QL
