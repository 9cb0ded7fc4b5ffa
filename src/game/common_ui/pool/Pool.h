#pragma once

#include <string>
#include <vector>

#include "game/basics/SceneComponentExtensions.h"
#include "runtime/Random.h"

namespace Rerorod {

template <class T>
class Pool;

/// The base of components whose objects come and go so often that they are used again:
/// `class FoodController : public PoolItemBase<FoodController>`.
template <class T>
class PoolItemBase : public Engine::Component {
public:
    Engine::Ref<Rerorod::Pool<T>> Pool;

    virtual void ReturnToPool() { Pool->ReturnToPool(static_cast<T&>(*this)); }
};

/// Hands out copies of one object, and takes them back. Those that nobody needs wait below the pool's object,
/// inactive; when none is left, another copy is made.
template <class T>
class Pool : public Engine::Component {
public:
    /// What is copied.
    Engine::Ref<T> PoolItem;

    /// Makes the first copies, and puts the pool under the parent, if there is one, by that name. Its own
    /// object as the parent leaves it where it hangs.
    void Initialize(const Engine::Ref<T>& item, const Engine::Ref<Engine::SceneObject>& parent,
                    const std::string& name, int preheat) {
        if (item) {
            PoolItem = item;
            _poolItems.clear();
            for (int i = 0; i < preheat; ++i) AddManually(item);
        }
        if (!parent) return;
        MakeTransformChild(parent == &Owner() ? Owner().Parent() : parent, Owner());
        Owner().Name = name;
    }

    /// The one that came back last, or any. Throws a NullReferenceException when the pool is empty and has
    /// nothing to copy.
    Engine::Ref<T> GetItem(const Engine::Ref<Engine::SceneObject>& parent, bool random = false) {
        if (_poolItems.empty()) AddManually(PoolItem);
        auto chosen = _poolItems.end() - 1;
        if (random && _poolItems.size() > 1)
            chosen =
                _poolItems.begin() + Runtime::Random::Shared().Next(static_cast<int32_t>(_poolItems.size()));
        const Engine::Ref<T> item = *chosen;
        _poolItems.erase(chosen);
        if (parent) {
            item->Owner().SetParent(parent, Engine::Placement::KeepLocal);
            item->Owner().Transform.LocalScale = {1, 1, 1};
        }
        item->Owner().SetActive(true);
        return item;
    }

    void ReturnToPool(T& item) {
        MakeTransformChild(&Owner(), item.Owner());
        item.Owner().SetActive(false);
        _poolItems.push_back(&item);
    }

    /// A copy of something else that the pool may hand out, too.
    void AddManually(const Engine::Ref<T>& item) {
        const Engine::Ref<T> copy = CreateInstance(item, &Owner());
        copy->Pool = this;
        ReturnToPool(*copy);
        InitPoolItem(*copy);
    }
    void AddFromList(const std::vector<Engine::Ref<T>>& items) {
        for (const Engine::Ref<T>& item : items) AddManually(item);
    }

protected:
    /// For each new copy.
    virtual void InitPoolItem(T&) {}

private:
    std::vector<Engine::Ref<T>> _poolItems;
};

}  // namespace Rerorod
