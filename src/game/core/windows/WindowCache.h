#pragma once

#include "engine/objects/SceneObject.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class WindowCanvas;

/// Keeps one hidden instance for each class of window that it is given, across scenes.
class WindowCache {
public:
    explicit WindowCache(Engine::Ref<WindowCanvas> canvas) : _canvas(std::move(canvas)) {}

    /// Makes the instance, unless there is one. What is wrong with the model is logged.
    void Save(const Runtime::TypeInfo& type, const Engine::Ref<Engine::SceneObject>& model);
    /// The instance's component of that class; empty when there is none, or none any more.
    Engine::Ref<Engine::Component> Load(const Runtime::TypeInfo& type) const { return _items.Get(&type); }
    bool Contains(const Runtime::TypeInfo& type) const { return static_cast<bool>(Load(type)); }
    void ClearCache();

private:
    const Engine::Ref<WindowCanvas> _canvas;
    Runtime::OrderedMap<const Runtime::TypeInfo*, Engine::Ref<Engine::Component>> _items;
};

/// The object's first component of a described class, or of one that derives from it.
Engine::Ref<Engine::Component> ComponentOfType(const Engine::SceneObject& object,
                                               const Runtime::TypeInfo& type);

}  // namespace Rerorod
