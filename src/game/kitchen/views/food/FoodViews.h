#pragma once

#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/kitchen/views/food/SpriteViewBase.h"

namespace Rerorod {

/// Still views of a food by itself. Lists have an entry for each level of the food's upgrade.

class SpriteFoodViewBase : public SpriteViewBase<IFoodViewBase> {
public:
    Engine::Vector3 Offset;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController& food, float maxWidthOrder, float maxHeightOrder) override;

protected:
    virtual SpriteAsset CurrentSprite() const = 0;
};

class SpriteFoodView : public SpriteFoodViewBase {
public:
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

private:
    std::string ComponentName() const override { return "SpriteFoodView"; }
    SpriteAsset CurrentSprite() const override { return LevelSprite(LevelSprites); }
};

struct SpriteFoodViewInfo {
    UpgradeModel Upgrade;
    /// By the level of that upgrade.
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;
};

/// A food whose look also follows a second upgrade, such as that of its plate.
class DependentSpriteFoodView : public SpriteFoodViewBase {
public:
    std::vector<SpriteFoodViewInfo> Levels;

private:
    std::string ComponentName() const override { return "DependentSpriteFoodView"; }
    SpriteAsset CurrentSprite() const override;
};

/// Shows one of the objects below it. It draws nothing in orders.
class SceneObjectFoodView : public Engine::Component, public IFoodViewBase {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> LevelSceneObjects;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}
};

/// Shows a copy of a template, which is chosen once, by the level at the first show. It draws nothing in
/// orders.
class TemplateFoodView : public Engine::Component, public IFoodViewBase {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> LevelTemplates;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void Hide() override;
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

private:
    Engine::Ref<Engine::SceneObject> _instance;
};

/// For a food that is meant to be unseen: one without any view counts as a mistake.
class EmptyFoodView : public FoodViewBase<ImageWrapper, Engine::Image> {
public:
    void ShowFood(FoodController&) override {}
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

private:
    std::string ComponentName() const override { return {}; }
};

}  // namespace Rerorod
