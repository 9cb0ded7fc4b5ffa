/*
 * Decides in Init whether a machine takes part in the level, and holds the tap handling that the
 * mechanics share. Init stores the upgrade step before it calls Wire, so capacity and cooking time
 * can be used there. The helpers that move food let the places try first, and tell the provider to
 * remove it only if they took it.
 */
#include "game/kitchen/mechanics/LevelMechanic.h"

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelMechanic, "Rerorod.Kitchen.Mechanics.LevelMechanic") {
    type.base<BaseLevelComponent>();
    type.member("MachineName", &LevelMechanic::MachineName);
}

void LevelMechanic::Init(LevelStarter&) {
    // Without the manager the machine is neither wired nor hidden. It counts as locked, so a
    // PostInit that asks IsMachineUnlocked does nothing.
    if (!GameState::TryGetManager<UpgradeManager>()) return;
    _upgradeLevelInfo = CurrentUpgradeStep(MachineName);
    _isMachineUnlocked = IsMachineOpened(MachineName);
    if (_isMachineUnlocked)
        Wire();
    else
        Hide();
}

int32_t LevelMechanic::RerorodCapacity() const {
    return _upgradeLevelInfo ? _upgradeLevelInfo->Portions : 0;
}

float LevelMechanic::MinimumRerorodTime() const {
    return _upgradeLevelInfo ? _upgradeLevelInfo->RerorodTime.Sec() : 0;
}

void LevelMechanic::DefaultFoodServeHandler(FoodPlace* place) {
    place->TryServe();
}

void LevelMechanic::DefaultFoodTrashHandler(FoodPlace* place) {
    if (place->AbleToThrowToTrash()) place->ThrowToTrash();
}

void LevelMechanic::WireAddings(const std::vector<FoodProviderDescription>& addings,
                                const Engine::Ref<PlaceGroup>& places) {
    // The group is captured by value, because the subscription outlives this call.
    const auto add = [places](FoodProvider* provider) {
        if (places->TryCombine(provider->GetFood(), 1)) provider->RemoveProvidedFood();
    };
    for (const FoodProviderDescription& adding : addings) {
        if (!adding.Provider) continue;
        adding.Provider->Setup(adding.Food.Name, adding.Upgrade.Name);
        adding.Provider->OnTap.Subscribe(this, {this, "add", add});
    }
}

void LevelMechanic::FillFrom(FoodProvider& provider, PlaceGroup& places, int32_t count) {
    if (places.TryFillEmpty(provider.GetFood(), count)) provider.RemoveProvidedFood();
}

}  // namespace Rerorod
