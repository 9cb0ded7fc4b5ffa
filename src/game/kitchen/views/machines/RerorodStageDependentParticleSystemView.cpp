/*
 * Switches two particle effects by the state that a place reports. Init first applies the free
 * state, which stops both, and then subscribes, so that each later change goes through the same
 * OnStateChanged. No state is kept here: each event alone decides what plays.
 */
#include "game/kitchen/views/machines/RerorodStageDependentParticleSystemView.h"

#include "game/basics/enums/KitchenEnums.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RerorodStageDependentParticleSystemView,
         "Rerorod.Kitchen.Views.RerorodStageDependentParticleSystemView") {
    type.base<BaseLevelComponent>();
    type.member("RerorodPlace", &RerorodStageDependentParticleSystemView::RerorodPlace);
    type.member("RerorodParticleSystem", &RerorodStageDependentParticleSystemView::RerorodParticleSystem);
    type.member("BurningParticleSystem", &RerorodStageDependentParticleSystemView::BurningParticleSystem);
    type.member("SetupIdleIfFoodReady", &RerorodStageDependentParticleSystemView::SetupIdleIfFoodReady);
}

void RerorodStageDependentParticleSystemView::Init(LevelStarter&) {
    OnStateChanged({.State = RerorodState::Free});
    RerorodPlace->OnStateChanged.Subscribe(this,
                                           {this, &RerorodStageDependentParticleSystemView::OnStateChanged});
}

void RerorodStageDependentParticleSystemView::OnStateChanged(const FoodPlaceState& change) {
    // An effect that is not set is skipped, so a machine may have just one. Burnt food stops the
    // first effect and starts the second, and a free place stops both.
    const auto set = [](const Engine::Ref<Engine::ParticleSystem>& effect, bool plays) {
        if (effect) plays ? effect->Play() : effect->Stop();
    };
    set(RerorodParticleSystem,
        change.State == RerorodState::Raw || (change.State == RerorodState::Ready && !SetupIdleIfFoodReady));
    set(BurningParticleSystem, change.State == RerorodState::Burnt);
}

}  // namespace Rerorod
