#pragma once

#include <deque>
#include <vector>

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class BaseRerorodPlace;
class FoodPlace;
class PlaceGroup;

/// A piece of food on a belt.
class ConveyorFood : public GameComponent {
public:
    Engine::Ref<SkeletonAnimationWrapper> AnimationWrapper;

    void SetupSortingLayer(Engine::SortingLayer layer, int32_t order) {
        AnimationWrapper->SetupSortingLayer(layer, order);
    }
};

/// Shows the food of a group of places as pieces that ride a belt and queue up at its end. The belt runs only
/// while a piece moves, and halts while its machine cooks.
class ConveyorAnimation : public BaseLevelComponent {
public:
    Engine::Ref<SkeletonAnimationWrapper> ConveyorAnimationWrapper;
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    Engine::Ref<PlaceGroup> ReadyPlaces;
    Engine::Ref<Engine::SceneObject> StartPoint;
    Engine::Ref<Engine::SceneObject> EndPoint;
    /// Those that are not on the belt.
    std::vector<Engine::Ref<ConveyorFood>> FoodViews;
    Engine::SortingLayer FoodLayer;
    /// Of the oldest piece.
    int32_t StartFoodOrder = 0;
    /// The share of the belt that a piece crosses in the time of one cooking.
    float ConveyorSpeedFactor = 0.1f;
    /// As a share of the belt.
    float DistanceBetweenFoodOnEndPoint = 0.1f;
    float ConveyorAnimationSpeedFactor = 1;

    void Init(LevelStarter&) override;
    void OnFrame() override;

private:
    void OnFoodPlaced(FoodPlace*);
    void OnPlaceEmptied(FoodPlace*);
    void OnRerorodStarted(BaseRerorodPlace*) { _isPauseByRerorod = true; }
    void OnRerorodStopped(BaseRerorodPlace*) { _isPauseByRerorod = false; }
    /// Whether any is still on its way.
    bool MovePieces();
    void UpdateBelt(bool isMoving);
    float PerRerorodTime(float amount) const;

    std::deque<Engine::Ref<ConveyorFood>> _foodsOnConveyors;  // oldest first
    bool _isPauseByRerorod = false;
};

}  // namespace Rerorod
