#pragma once

#include <vector>

#include "game/kitchen/model/FoodController.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Foods that are prepared inside a place, below this object, and are shown there instead of the pool's.
class CustomPlaceView : public BaseLevelComponent {
public:
    /// Empty when there is none for that food.
    virtual Engine::Ref<FoodController> FindCustomView(const FoodController& food);
    using BaseLevelComponent::Hide;
    virtual void Hide(const FoodController& food);

    void Init(LevelStarter&) override;

private:
    FoodControllers _foodControllers;
};

/// Several of them behind one: the first that has the food shows it. One that is found inactive leaves the
/// group for good.
class CustomPlaceViewGroup : public CustomPlaceView {
public:
    std::vector<Engine::Ref<CustomPlaceView>> CustomPlaceViews;

    Engine::Ref<FoodController> FindCustomView(const FoodController& food) override;
    using CustomPlaceView::Hide;
    void Hide(const FoodController& food) override;

    void Init(LevelStarter& starter) override;
    void PostInit(LevelStarter& starter) override;
};

}  // namespace Rerorod
