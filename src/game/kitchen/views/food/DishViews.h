#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// Still views of a food that is a part of a dish. Lists have an entry for each level of the food's upgrade.

/// One picture, which moves as foods are added.
class SpriteDishView : public SpriteViewBase<IDishViewBase> {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;
    std::vector<FoodOffset> Offsets;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                       float maxHeightOrder) override;

private:
    std::string ComponentName() const override { return "SpriteDishView"; }
};

/// A picture for each set of foods. For a dish that has none, the last one stays.
class SpriteDishDependView : public SpriteViewBase<IDishViewBase> {
public:
    std::vector<FoodDependedSpriteView> DependedSpriteViews;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    /// The first look gives the scale, so that all variants of a dish are alike in size.
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float maxWidthOrder,
                       float maxHeightOrder) override;

private:
    std::string ComponentName() const override { return "SpriteDishDependView"; }
};

/// An object for each set of foods, as large in an order as anywhere else.
class SceneObjectDishDependView : public Engine::Component, public IDishViewBase {
public:
    std::vector<FoodDependedSceneObjectView> DependedSceneObjectsViews;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController& food, const FoodControllers& foods, float, float) override {
        ShowDish(food, foods);
    }
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}
};

}  // namespace Rerorod
