#pragma once

#include "engine/motion/ParticleSystem.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Steam over a place that cooks, and smoke over burnt food.
class RerorodStageDependentParticleSystemView : public BaseLevelComponent {
public:
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    // May be missing
    Engine::Ref<Engine::ParticleSystem> RerorodParticleSystem;
    Engine::Ref<Engine::ParticleSystem> BurningParticleSystem;
    /// Ready food does not steam.
    bool SetupIdleIfFoodReady = false;

    void Init(LevelStarter&) override;

private:
    void OnStateChanged(const FoodPlaceState& change);
};

}  // namespace Rerorod
