#pragma once

#include <string>

#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/ids/KitchenModels.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

class FoodProviderView;
class TapListener;

/// A source of one food: a crate of buns, a jar of sauce, a tray of cooked portions. A tap takes nothing by
/// itself: the mechanic asks for the food, tries to place it, and only then has it removed. The provider is
/// hidden while its upgrade is closed.
class FoodProvider : public Engine::Component {
public:
    // May be missing
    Engine::Ref<Rerorod::TapListener> TapListener;
    Engine::Ref<FoodProviderView> ViewRoot;
    /// It never runs out.
    bool AutoFill = true;
    bool ShowShakeAnimation = true;

    std::string FoodName;
    std::string UpgradeName;
    /// The first is on offer.
    FoodList FoodModels;

    QL::EventBus<FoodProvider*> OnTap;
    QL::EventBus<FoodProvider*> OnFoodReceived;
    QL::EventBus<FoodProvider*> OnFoodProvideAttempted;
    QL::EventBus<FoodProvider*> OnFoodProvided;

    /// Without an upgrade's name, that of the food counts. Taps are ignored until then.
    void Setup(const std::string& foodName, std::string upgradeName);
    void ToggleView(const std::string& upgradeName);
    int32_t UpgradeLevel() const;

    /// It stays on offer. One with an empty name when there is none.
    FoodModel GetFood();
    void RemoveProvidedFood();
    void ReceiveFood(const FoodList& foods);
    void TryRefillFood();
    void ShakeAnimStart();

private:
    void OnTapEvent(const Engine::PointerEvent&);

    Engine::Sequence _shakeSequence;
    bool _isSetup = false;
};

/// A provider, with the food that it gives and the upgrade that opens it.
struct FoodProviderDescription {
    FoodModel Food;
    UpgradeModel Upgrade;
    Engine::Ref<FoodProvider> Provider;
};

}  // namespace Rerorod
