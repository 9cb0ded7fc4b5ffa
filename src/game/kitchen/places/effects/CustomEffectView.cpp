/*
 * Switches effect objects on and off to match the state of a cooking place. Init applies the Free
 * state itself, then subscribes for later changes.
 */
#include "game/kitchen/places/effects/CustomEffectView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EffectState, "Rerorod.Kitchen.Place.Replacers.EffectState") {
    type.member("EffectView", &EffectState::EffectView);
    type.member("State", &EffectState::State);
}

DESCRIBE(CustomEffectView, "Rerorod.Kitchen.Place.Replacers.CustomEffectView") {
    type.base<BaseLevelComponent>();
    type.member("RerorodPlace", &CustomEffectView::RerorodPlace);
    type.member("EffectViews", &CustomEffectView::EffectViews);
}

void CustomEffectView::Init(LevelStarter&) {
    OnStateChanged({RerorodPlace.Get(), RerorodState::Free});
    RerorodPlace->OnStateChanged.Subscribe(this, {this, &CustomEffectView::OnStateChanged});
}

void CustomEffectView::OnStateChanged(const FoodPlaceState& state) {
    // The entries are applied in turn, so for an object listed under two states the last entry
    // decides.
    for (const EffectState& effect : EffectViews) effect.EffectView->SetActive(effect.State == state.State);
}

}  // namespace Rerorod
