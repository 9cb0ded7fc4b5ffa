#pragma once

#include "engine/objects/SceneObject.h"

namespace Rerorod {

/// Puts an object at the origin of another, in its natural size.
inline void MakeTransformChild(const Engine::Ref<Engine::SceneObject>& parent, Engine::SceneObject& child) {
    child.SetParent(parent, Engine::Placement::KeepLocal);
    child.Transform.SetLocalPosition({});
    child.Transform.LocalScale = {1, 1, 1};
}

/// A copy of the sample's whole object below the parent, in its natural size.
template <class T>
Engine::Ref<T> CreateInstance(const Engine::Ref<T>& sample, const Engine::Ref<Engine::SceneObject>& parent) {
    const Engine::Ref<Engine::SceneObject> copy = sample->Owner().Copy(parent);
    copy->Transform.LocalScale = {1, 1, 1};
    return copy->template GetComponent<T>();
}

}  // namespace Rerorod
