/*
 * Extends the group's setup to places that cook and gathers their cooking events into events of
 * the group. Setup hands the machine to the cooking places, lets the base class count and fill the
 * row, then subscribes to those in use. SetRerorodTimeMultiplier reaches just the places that
 * Setup has collected.
 */
#include "game/kitchen/places/RerorodPlaceGroup.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RerorodPlaceGroup, "Rerorod.Kitchen.Place.RerorodPlaceGroup") {
    type.base<PlaceGroup>();
}

void RerorodPlaceGroup::Setup(const MachineModel& machine, const FoodModel& initialFood,
                              bool autoFillWithInitialFood, bool) {
    // An initial food begins to cook at once, and must know for how long.
    for (const Engine::Ref<FoodPlace>& place : AllPlaces) {
        // Goes through the whole row, because the number in use is not known until the base Setup
        // has run.
        if (const auto pan = place->Owner().GetComponent<BaseRerorodPlace>()) pan->Setup(machine);
    }
    PlaceGroup::Setup(machine, initialFood, autoFillWithInitialFood, false);

    for (const Engine::Ref<FoodPlace>& place : AvailablePlaces()) {
        const auto pan = place->Owner().GetComponent<BaseRerorodPlace>();
        // A place that is skipped here still takes food as part of the group, but is missing from
        // FryPlaces.
        if (!pan) {
            QL::Log::TraceError(RerorodLogTag::Kitchen,
                                "RerorodPlaceGroup.Setup: Place does not contain PlaceFryBase component.");
            continue;
        }
        _fryPlaces.push_back(pan);
        pan->OnRerorodStarted.Subscribe(this, {this, &RerorodPlaceGroup::OnStarted});
        pan->OnRerorodStopped.Subscribe(this, {this, &RerorodPlaceGroup::OnStopped});
        pan->OnStateChanged.Subscribe(this, {this, &RerorodPlaceGroup::OnStateChanged});
    }
}

void RerorodPlaceGroup::SetRerorodTimeMultiplier(float multiplier) {
    for (const Engine::Ref<BaseRerorodPlace>& pan : _fryPlaces) pan->SetRerorodTimeMultiplier(multiplier);
}

void RerorodPlaceGroup::OnStateChanged(const FoodPlaceState& state) {
    if (state.State == RerorodState::Ready) OnRerorodFinished.Fire(state.Place);
}

}  // namespace Rerorod
