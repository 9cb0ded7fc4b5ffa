#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/ui/Sorting.h"
#include "game/kitchen/model/FoodController.h"

namespace Rerorod {

/// The views of a FoodController. Each draws its food in one situation: alone, as a part of a dish, or in a
/// visitor's order. Foods are pooled, so a view must draw rightly after any earlier show or hide.

/// Where all foods are drawn, unless an orderer moves them.
inline constexpr const char* FoodSortingLayer = "Kitchen/Front";

class IViewBase {
public:
    virtual ~IViewBase() = default;

    virtual void Hide() = 0;
    /// Shifts all views of a food alike: each adds its own order.
    virtual void SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) = 0;
};

class IFoodViewBase : public IViewBase {
public:
    virtual void ShowFood(FoodController& food) = 0;
    virtual void ShowFoodInOrder(FoodController& food, float maxWidthOrder, float maxHeightOrder) = 0;
};

class IDishViewBase : public IViewBase {
public:
    virtual void ShowDish(FoodController& food, const FoodControllers& foods) = 0;
    virtual void ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                               float maxHeightOrder) = 0;
};

class IOrderViewBase : public IViewBase {
public:
    virtual void ShowOrder(FoodController& food, const FoodControllers& foods) = 0;
};

/// The entry of an upgrade's level, or the nearest one; nothing when the list is empty.
template <class T>
T AtLevel(const std::vector<T>& entries, int32_t level) {
    if (entries.empty()) return T();
    return entries[std::min(static_cast<size_t>(std::max(level, 0)), entries.size() - 1)];
}

/// A view that draws through one renderer, on a child object of its own, which is made when it is first
/// needed.
template <class Wrapper, class Renderer, class Interface>
class CommonViewBase : public Engine::Component, public Interface {
public:
    void Hide() override {
        if (_viewComponent) _viewComponent->Hide();
    }

protected:
    /// The child object's name.
    virtual std::string ComponentName() const = 0;

    Wrapper& ViewComponent() {
        if (!_viewComponent) {
            const Engine::Ref<Engine::SceneObject> child =
                Engine::SceneObject::Create(ComponentName(), &Owner());
            child->template AddComponent<Renderer>();
            _viewComponent = child->template AddComponent<Wrapper>();
        }
        return *_viewComponent;
    }

    int32_t CurUpgradeLevel() const { return Fc->CurUpgradeLevel(); }
    template <class T>
    T LevelSprite(const std::vector<T>& levelSprites) const {
        return AtLevel(levelSprites, CurUpgradeLevel());
    }

    /// The food that was shown last.
    Engine::Ref<FoodController> Fc;

private:
    Engine::Ref<Wrapper> _viewComponent;
};

template <class Wrapper, class Renderer>
using FoodViewBase = CommonViewBase<Wrapper, Renderer, IFoodViewBase>;
template <class Wrapper, class Renderer>
using DishViewBase = CommonViewBase<Wrapper, Renderer, IDishViewBase>;
template <class Wrapper, class Renderer>
using OrderViewBase = CommonViewBase<Wrapper, Renderer, IOrderViewBase>;

}  // namespace Rerorod
