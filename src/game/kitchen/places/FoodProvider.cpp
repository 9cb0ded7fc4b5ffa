/*
 * Keeps a queue of foods and hands out the one at its front. Setup fills the queue, settles which
 * upgrade counts, subscribes to taps and shows or hides the object. After a tap event, GetFood
 * only reads the front food, and RemoveProvidedFood takes it away and refills the queue if
 * AutoFill is on. Taps and the shake depend on Setup having run to its end.
 */
#include "game/kitchen/places/FoodProvider.h"

#include "game/basics/motion/TweenHelper.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/TapListener.h"
#include "game/kitchen/views/FoodProviderView.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodProvider, "Rerorod.Kitchen.Food.FoodProvider") {
    type.base<Engine::Component>();
    type.member("TapListener", &FoodProvider::TapListener);
    type.member("ViewRoot", &FoodProvider::ViewRoot);
    type.member("AutoFill", &FoodProvider::AutoFill);
    type.member("ShowShakeAnimation", &FoodProvider::ShowShakeAnimation);
}

DESCRIBE(FoodProviderDescription, "Rerorod.Kitchen.Food.FoodProviderDescription") {
    type.member("Food", &FoodProviderDescription::Food);
    type.member("Upgrade", &FoodProviderDescription::Upgrade);
    type.member("Provider", &FoodProviderDescription::Provider);
}

void FoodProvider::Setup(const std::string& foodName, std::string upgradeName) {
    FoodName = foodName;
    TryRefillFood();
    if (upgradeName.empty()) {
        const auto upgrades = GameState::TryGetManager<UpgradeManager>();
        // With no name given and no UpgradeManager, setup ends here: the food is already filled
        // in, but taps and the shake stay off.
        if (!upgrades) return;
        upgradeName = upgrades->GetFoodUpgrade(foodName);
    }
    UpgradeName = std::move(upgradeName);
    if (TapListener) TapListener->OnTap.Subscribe(this, {this, &FoodProvider::OnTapEvent});
    ToggleView(UpgradeName);
    _isSetup = true;
}

void FoodProvider::ToggleView(const std::string& upgradeName) {
    const bool isOpen = upgradeName.empty() || IsUpgradeOpened(upgradeName);
    Owner().SetActive(isOpen);
    if (ViewRoot) ViewRoot->Setup(isOpen, *this);
}

int32_t FoodProvider::UpgradeLevel() const {
    return UpgradeName.empty() ? 0 : CurrentUpgradeLevel(UpgradeName);
}

FoodModel FoodProvider::GetFood() {
    if (FoodModels.empty()) return FoodModel("");
    // A copy, so the result holds even if a subscriber of the event below changes the queue.
    const FoodModel food = FoodModels.front();
    OnFoodProvideAttempted.Fire(this);
    return food;
}

void FoodProvider::RemoveProvidedFood() {
    if (FoodModels.empty()) return;
    FoodModels.erase(FoodModels.begin());
    // Fires before the refill. With AutoFill and one food in the queue, subscribers see it empty,
    // and it holds one again afterwards.
    OnFoodProvided.Fire(this);
    TryRefillFood();
}

void FoodProvider::ReceiveFood(const FoodList& foods) {
    FoodModels.insert(FoodModels.end(), foods.begin(), foods.end());
    OnFoodReceived.Fire(this);
    ShakeAnimStart();
}

void FoodProvider::TryRefillFood() {
    // Adds only to an empty queue, so repeated calls don't pile up food.
    if (AutoFill && FoodModels.empty()) FoodModels.emplace_back(FoodName);
}

void FoodProvider::ShakeAnimStart() {
    if (ShowShakeAnimation && _isSetup) AnimationKitchenUtils::PlayShakeAnim(_shakeSequence, Owner());
}

void FoodProvider::OnTapEvent(const Engine::PointerEvent&) {
    if (IsRunning() && _isSetup) OnTap.Fire(this);
}

}  // namespace Rerorod
