/*
 * Runs a cooking loop on two events: food that turns ready goes to the ready group and starts the
 * break, and a serve from that group restarts a loop that has stopped. PostInit, OnFrame and both
 * handlers all go through Load, which shares the break timer and the delayed flag with OnFrame.
 */
#include "game/kitchen/mechanics/ConveyorRerorodMechanic.h"

#include <utility>

#include "engine/tasks/Clock.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ConveyorRerorodMechanic, "Rerorod.Kitchen.Mechanics.ConveyorRerorodMechanic") {
    type.base<LevelMechanic>();
    type.member("RawFoodName", &ConveyorRerorodMechanic::RawFoodName);
    type.member("RerorodPlace", &ConveyorRerorodMechanic::RerorodPlace);
    type.member("ReadyPlaces", &ConveyorRerorodMechanic::ReadyPlaces);
    type.member("RerorodDelayMultiplier", &ConveyorRerorodMechanic::RerorodDelayMultiplier);
}

void ConveyorRerorodMechanic::Wire() {
    RerorodPlace->Setup(MachineName);
    ReadyPlaces->Setup(MachineName);
    ReadyPlaces->OnPlaceGroupTap.Subscribe(this, {this, &ConveyorRerorodMechanic::OnServeTap});
    RerorodPlace->OnStateChanged.Subscribe(this, {this, &ConveyorRerorodMechanic::OnStateChanged});
}

void ConveyorRerorodMechanic::PostInit(LevelStarter&) {
    if (IsMachineUnlocked()) Load();
}

void ConveyorRerorodMechanic::OnFrame() {
    if (_startRerorodTimer <= 0) return;
    _startRerorodTimer -= Engine::Clock::Get().FrameTime;
    // The exchange clears the request, so one break leads to at most one load. If nobody asked for
    // a load, the break just runs out.
    if (_startRerorodTimer <= 0 && std::exchange(_isRerorodDelayed, false)) Load();
}

void ConveyorRerorodMechanic::Load() {
    if (_startRerorodTimer > 0)
        _isRerorodDelayed = true;
    else if (RerorodPlace->Place()->IsEmpty())
        RerorodPlace->Place()->ReceiveFood(RawFoodName);
}

void ConveyorRerorodMechanic::OnStateChanged(const FoodPlaceState& state) {
    if (state.State != RerorodState::Ready) return;
    ReadyPlaces->TryFillEmpty(RerorodPlace->Place()->FoodModels(), 1);
    RerorodPlace->Place()->FreePlace(true);
    // Set before Load, which then only notes the request. With a multiplier of 0.5 and 4 seconds
    // of cooking, OnFrame loads 2 seconds later; with 0, Load fills at once.
    _startRerorodTimer = RerorodDelay();
    if (ReadyPlaces->HasEmptyPlaces()) Load();
}

void ConveyorRerorodMechanic::OnServeTap() {
    if (ReadyPlaces->TryServe() && RerorodPlace->Place()->IsEmpty()) Load();
}

}  // namespace Rerorod
