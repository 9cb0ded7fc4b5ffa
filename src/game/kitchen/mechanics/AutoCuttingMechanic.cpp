/*
 * Runs a cutting station in which a tap starts a timer and the end of the timer stocks a provider.
 * The upgrade step read in Wire governs both the duration and the room, and without one taps are
 * ignored. Two events tell listeners when a cut begins and ends. The plates work apart from this,
 * taking components and serving dishes.
 */
#include "game/kitchen/mechanics/AutoCuttingMechanic.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/events/LevelEvents.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/TapListener.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AutoCuttingMechanic, "Rerorod.Kitchen.Mechanics.AutoCuttingMechanic") {
    type.base<LevelMechanic>();
    type.member("ReadyFoodName", &AutoCuttingMechanic::ReadyFoodName);
    type.member("FoodProviderUpgrade", &AutoCuttingMechanic::FoodProviderUpgrade);
    type.member("FoodProvider", &AutoCuttingMechanic::FoodProvider);
    type.member("ReadyPlaces", &AutoCuttingMechanic::ReadyPlaces);
    type.member("TapListener", &AutoCuttingMechanic::TapListener);
    type.member("DishComponents", &AutoCuttingMechanic::DishComponents);
    type.member("PlateFoodName", &AutoCuttingMechanic::PlateFoodName);
}

void AutoCuttingMechanic::Wire() {
    for (const FoodProviderDescription& component : DishComponents) {
        // A missing provider is logged and the set-up carries on.
        if (component.Provider) continue;
        QL::Log::TraceErrorFormat(RerorodLogTag::Room,
                                  "Item '{0}' does not have a Provider assigned. Ensure all items have a "
                                  "valid Provider before calling SetupDishComponentView.",
                                  component.Food);
    }
    // Read once here and kept, so a later change of the upgrade has no effect until Wire runs
    // again.
    _cutUpgrade = CurrentUpgradeStep(FoodProviderUpgrade);
    TapListener->OnTap.Subscribe(this, {this, &AutoCuttingMechanic::OnCutRequested});
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &AutoCuttingMechanic::OnLevelFinished});

    ReadyPlaces->Setup(MachineName, PlateFoodName, true);
    // Without components the plates are set up, but get no handlers for serving or throwing away.
    if (DishComponents.empty()) return;
    ReadyPlaces->OnTryToThrowAway.Subscribe(this, {this, &AutoCuttingMechanic::DefaultFoodTrashHandler});
    ReadyPlaces->OnPlaceTap.Subscribe(this, {this, &AutoCuttingMechanic::DefaultFoodServeHandler});
    WireAddings(DishComponents, ReadyPlaces);
}

float AutoCuttingMechanic::CuttingTime() const {
    return _cutUpgrade ? _cutUpgrade->RerorodTime.Sec() : 0;
}

bool AutoCuttingMechanic::HasRoom() const {
    // False without an upgrade step, which also ends the loop in FillFoodProviderCompletely at
    // once.
    return _cutUpgrade && std::ssize(FoodProvider->FoodModels) < _cutUpgrade->Portions;
}

void AutoCuttingMechanic::OnCutRequested(const Engine::PointerEvent&) {
    // One cut at a time: taps during a running timer are dropped, not queued.
    if (!_cutUpgrade || (_cut && _cut->IsActive())) return;
    _cut = CallbackTimer::Start(this, CuttingTime(), [this] { FinishCut(); });
    OnCutInitialized.Fire();
}

void AutoCuttingMechanic::FinishCut() {
    // Fired before the portion is added, so listeners still see the old stock, and fired even if
    // the provider is full.
    OnCutFinished.Fire();
    if (HasRoom()) FoodProvider->ReceiveFood({ReadyFoodName});
}

// Each round must add a portion for this to end. With 5 portions allowed and 2 in stock it runs
// three times, firing OnCutFinished each time and using no timer.
void AutoCuttingMechanic::FillFoodProviderCompletely() {
    while (HasRoom()) FinishCut();
}

void AutoCuttingMechanic::OnLevelFinished(const LevelFinished&) {
    // Stops a cut that is still running, so that it does not stock the provider after the level is
    // over.
    if (_cut) _cut->RemoveTimer();
}

}  // namespace Rerorod
