#include "game/core/windows/WindowCache.h"

#include "game/basics/RerorodLogTag.h"
#include "game/core/windows/BaseWindow.h"
#include "game/core/windows/WindowCanvas.h"
#include "ql/log/Log.h"

namespace Rerorod {

Engine::Ref<Engine::Component> ComponentOfType(const Engine::SceneObject& object,
                                               const Runtime::TypeInfo& type) {
    for (const auto& component : object.GetComponents<Engine::Component>()) {
        const Engine::Component& candidate = *component;
        const Runtime::TypeInfo* described = Runtime::TypeInfo::Find(typeid(candidate));
        if (described && described->IsA(type)) return component;
    }
    return nullptr;
}

void WindowCache::Save(const Runtime::TypeInfo& type, const Engine::Ref<Engine::SceneObject>& model) {
    if (!model) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Window, "WindowCache.Save: no template for {0}!",
                                  type.ShortName());
        return;
    }
    if (Contains(type)) return;
    if (!ComponentOfType(*model, type)) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Window,
                                  "WindowCache.Save: can't find component {0} on '{1}'!", type.ShortName(),
                                  model->Name);
        return;
    }
    if (type.IsA(Runtime::TypeOf<BaseWindow>()) && !model->GetComponent<WindowController>()) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Window,
                                  "WindowCache.Save: can't find window controller on '{0}'!", model->Name);
        return;
    }

    Engine::SceneObject& instance = *_canvas->InstantiateNew(model);
    instance.SetActive(false);
    if (const auto controller = instance.GetComponent<WindowController>())
        controller->CacheRoot = &_canvas->Root();
    _items.Set(&type, ComponentOfType(instance, type));
}

void WindowCache::ClearCache() {
    for (const auto& [type, component] : _items) {
        if (component) component->Owner().Destroy();
    }
    _items.Clear();
}

}  // namespace Rerorod
