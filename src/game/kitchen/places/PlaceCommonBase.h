#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "game/kitchen/model/FoodsItem.h"
#include "game/kitchen/pools/FoodPoolGetterBase.h"

namespace Rerorod {

class CustomPlaceView;
class DishBuildingInfo;
class GraphicsOrderer;

/// A spot of the kitchen that holds foods: a plate, a pan, a tray. It knows what may be added to them, takes
/// their objects from the pool and gives them back.
class PlaceCommonBase : public FoodPoolGetterBase {
public:
    /// Otherwise the place holds its foods unseen.
    bool ShowView = true;
    /// The foods' parent, from Init on.
    Engine::Ref<Engine::SceneObject> PlaceForFoods;

    const PlaceInfo& Info() const { return _placeInfo; }
    const FoodControllers& Foods() const { return _placeInfo.FoodsItem->Foods; }
    bool IsEmpty() const { return _placeInfo.IsEmpty(); }
    bool IsDish() const { return _placeInfo.FoodsItem->IsValidDish(); }

    /// Nothing combines with an empty place. The orders are asked where the level wants that.
    bool CanCombine(const FoodList& foods) const;
    /// For a single food they are always asked.
    bool CanCombine(const FoodModel& food) const;
    /// Add-ons must be wanted by somebody; all other foods pass.
    bool IsPartOfAnyOrder(const FoodList& foodsToAdd) const;

    // These ask no rules.
    void ReceiveFood(const FoodModel& food, bool isFlyingFood = false) { ReceiveFoods({food}, isFlyingFood); }
    void ReceiveFoods(const FoodList& foods, bool isFlyingFood = false);
    void AddFoods(const FoodControllers& foods);
    void AddFood(const Engine::Ref<FoodController>& food, bool fireEvent);
    void FreePlace(bool callEvent);

    void Init(LevelStarter& starter) override;

protected:
    virtual void OnFoodAdd(const FoodList&) {}
    virtual void OnFreePlace(const FoodList&) {}
    virtual void OnReturnToPool(const FoodControllers& foods) = 0;
    virtual void ShowFoods(const FoodControllers& foods) = 0;

    /// Another number after each change of the content.
    int32_t ContentVersion() const { return _contentVersion; }

private:
    bool FollowsRecipe(const FoodList& foodsToAdd) const;

    PlaceInfo _placeInfo;
    int32_t _contentVersion = 0;
    std::shared_ptr<const DishBuildingInfo> _dishBuildingInfo;
};

/// Shows what lies on it as one food or as a dish, with a little jump.
class PlaceCommonViewBase : public PlaceCommonBase {
public:
    /// May be missing.
    Engine::Ref<CustomPlaceView> CustomView;
    bool ShowShakeAnimation = true;

    void ShowFood(const FoodControllers& foods);
    void ShowDish(const FoodControllers& foods);
    /// Empty when the food shows itself.
    Engine::Ref<FoodController> FindCustomFoodController(const FoodController& food) const;
    void ShakeAnimStart();

    void Init(LevelStarter& starter) override;

protected:
    void OnReturnToPool(const FoodControllers& foods) override;
    void ShowFoods(const FoodControllers& foods) override;

private:
    Engine::Ref<GraphicsOrderer> _graphicsOrderer;
    Engine::Sequence _shakeSequence;
};

}  // namespace Rerorod
