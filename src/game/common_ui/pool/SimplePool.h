#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/SceneComponentExtensions.h"

namespace Rerorod {

/// Copies of one object for effects that come and go. A copy is free while it is inactive: whoever takes one
/// activates it, and gives it back by deactivating it. The pool only grows.
template <class T>
class SimplePool : public Engine::Component {
public:
    Engine::Ref<T> ObjectToPool;
    Engine::Ref<Engine::SceneObject> SpawnRoot;
    int32_t InitialAmount = 0;

    /// It lies behind those that were taken before.
    Engine::Ref<T> GetItem() {
        for (const Engine::Ref<T>& item : _pooledItems) {
            if (item->Owner().IsActive()) continue;
            item->Owner().SetAsFirstSibling();
            return item;
        }
        return SpawnItem();
    }

    Engine::Ref<T> SpawnItem() {
        const Engine::Ref<T> item = CreateInstance(ObjectToPool, SpawnRoot);
        item->Owner().SetActive(false);
        item->Owner().SetAsFirstSibling();
        return _pooledItems.emplace_back(item);
    }

    void OnStart() override {
        for (int32_t i = 0; i < InitialAmount; ++i) SpawnItem();
    }

    /// The whole description of a derived pool.
    template <class Builder>
    static void Describe(Builder& type) {
        type.template base<Engine::Component>();
        type.member("ObjectToPool", &SimplePool::ObjectToPool);
        type.member("SpawnRoot", &SimplePool::SpawnRoot);
        type.member("InitialAmount", &SimplePool::InitialAmount);
    }

private:
    std::vector<Engine::Ref<T>> _pooledItems;
};

}  // namespace Rerorod
