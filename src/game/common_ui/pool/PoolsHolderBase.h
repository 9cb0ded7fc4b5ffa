#pragma once

#include "game/common_ui/pool/Pool.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// Holds a pool for each kind of item, below its own object.
template <class Kind, class T>
class PoolsHolderBase : public Engine::Component {
protected:
    /// Throws when there is a pool for that kind already.
    void CreatePool(const Kind& kind, const Engine::Ref<T>& item, const std::string& name, int preheat) {
        Engine::Ref<Pool<T>>& pool = _pools.Add(kind, nullptr);
        pool = Engine::SceneObject::Create(name)->template AddComponent<Pool<T>>();
        pool->Initialize(item, &Owner(), name, preheat);
    }

    /// Throws when there is no pool for that kind.
    Engine::Ref<T> GetItem(const Kind& kind, const Engine::Ref<Engine::SceneObject>& parent) const {
        return _pools.At(kind)->GetItem(parent);
    }

private:
    Runtime::OrderedMap<Kind, Engine::Ref<Pool<T>>> _pools;
};

}  // namespace Rerorod
