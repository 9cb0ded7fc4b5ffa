#pragma once

#include <optional>

#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"

namespace Rerorod {

/// The game's side of a component of the engine, on the same object: it adds what the game wants of all its
/// buttons, pictures or texts. Each has one animation, which ends with it, and remembers how large its object
/// was in the beginning, so that an animation that is cut short leaves no trace.
template <class T>
class BaseWrapper : public Engine::Component {
public:
    Engine::Sequence Sequence;

    /// Does not end the last one.
    Engine::Sequence& CreateSequence() { return Sequence = TweenHelper::CreateSequence(this); }
    void ResetSequence() { TweenHelper::ResetSequence(Sequence); }

    void Show() { Owner().SetActive(true); }
    void Hide() {
        if (!Owner().IsActive()) return;
        Owner().SetActive(false);
        if (_initialScale) Owner().Transform.LocalScale = *_initialScale;
    }
    /// For one that may be gone. It is left at scale 1, whatever it began with.
    static void Hide(const Engine::Ref<BaseWrapper>& wrapper) {
        if (!wrapper) return;
        wrapper->Hide();
        wrapper->Owner().Transform.LocalScale = {1, 1, 1};
    }

    void OnCreate() override { _initialScale = Owner().Transform.LocalScale; }
    void OnDestroy() override { ResetSequence(); }

protected:
    /// Empty when the object has none.
    Engine::Ref<T> Value() const { return Owner().template GetComponent<T>(); }

private:
    std::optional<Engine::Vector3> _initialScale;
};

/// A new object below the parent, with a wrapper of that class.
template <class Wrapper>
Engine::Ref<Wrapper> AddComponentToChild(const std::string& name,
                                         const Engine::Ref<Engine::SceneObject>& parent) {
    return Engine::SceneObject::Create(name, parent)->template AddComponent<Wrapper>();
}

}  // namespace Rerorod
