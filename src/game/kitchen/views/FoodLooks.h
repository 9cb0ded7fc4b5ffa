#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/kitchen/model/FoodController.h"

namespace Engine {
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// How a food's look depends on what else its dish holds.

struct FoodOffset {
    int32_t MinFoodCount = 0;
    Engine::Vector3 Offset;
};

struct FoodOffsetUtils {
    /// Of the last entry that asks for no more foods than there are.
    static Engine::Vector3 GetOffset(const std::vector<FoodOffset>& offsets, int32_t foodsCount);
};

/// A look for dishes that hold at least these foods. Its lists have an entry for each level of the upgrade.
struct FoodDependedView {
    FoodList Foods;

    bool Equals(const FoodControllers& foods) const;
};

struct FoodDependedSpriteView : FoodDependedView {
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;
};

struct FoodDependedAnimationView : FoodDependedView {
    std::vector<std::string> Animations;
    std::vector<std::string> Skins;
};

struct FoodDependedSceneObjectView : FoodDependedView {
    std::vector<Engine::Ref<Engine::SceneObject>> LevelSceneObjects;
};

/// The first that fits the dish, so the more special ones stand first; null when none does.
template <class Look>
const Look* FindLook(const std::vector<Look>& looks, const FoodControllers& foods) {
    for (const Look& look : looks) {
        if (look.Equals(foods)) return &look;
    }
    return nullptr;
}

/// The scale at which the sprite just fits into an order's bubble.
Engine::Vector3 ScaleToFitOrder(const Engine::Sprite& sprite, float maxWidth, float maxHeight);

}  // namespace Rerorod
