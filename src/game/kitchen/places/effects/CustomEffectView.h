#pragma once

#include <vector>

#include "game/kitchen/places/BaseRerorodPlace.h"

namespace Rerorod {

struct EffectState {
    Engine::Ref<Engine::SceneObject> EffectView;
    RerorodState State = RerorodState::Raw;
};

/// Shows the objects that belong to the stage which a place has reached, and hides the others.
class CustomEffectView : public BaseLevelComponent {
public:
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    std::vector<EffectState> EffectViews;

    void Init(LevelStarter&) override;

private:
    void OnStateChanged(const FoodPlaceState& state);
};

}  // namespace Rerorod
