#pragma once

#include <memory>
#include <vector>

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/model/CallbackTimer.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

struct LevelFinished;

/// A cutting station. A tap begins a cut, and each cut that is through adds a portion to a provider, if that
/// has room. Dishes are put together on its plates.
class AutoCuttingMechanic : public LevelMechanic {
public:
    FoodModel ReadyFoodName;
    /// Gives the time of a cut, and the room of the provider.
    UpgradeModel FoodProviderUpgrade;
    Engine::Ref<Rerorod::FoodProvider> FoodProvider;
    Engine::Ref<PlaceGroup> ReadyPlaces;
    Engine::Ref<Rerorod::TapListener> TapListener;
    std::vector<FoodProviderDescription> DishComponents;
    FoodModel PlateFoodName;

    QL::EventBus<> OnCutInitialized;
    QL::EventBus<> OnCutFinished;

    /// Seconds
    float CuttingTime() const;
    void FillFoodProviderCompletely();

private:
    void Wire() override;
    void OnCutRequested(const Engine::PointerEvent&);
    void FinishCut();
    bool HasRoom() const;
    void OnLevelFinished(const LevelFinished&);

    std::shared_ptr<const UpgradeLevelInfo> _cutUpgrade;
    std::shared_ptr<CallbackTimer> _cut;
};

}  // namespace Rerorod
