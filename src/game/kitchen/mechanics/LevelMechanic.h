#pragma once

#include <memory>
#include <vector>

#include "game/kitchen/places/FoodProvider.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class FoodPlace;
class PlaceGroup;
struct UpgradeLevelInfo;

/// The base of a kitchen's machines. A mechanic cooks nothing itself: it says what the taps on one machine's
/// providers and places mean. A machine that is still locked hides, and wires nothing.
class LevelMechanic : public BaseLevelComponent {
public:
    // The game has neither of these boosters.
    static constexpr bool IsAutoPlacingRawFoodBoosterEnabled = false;
    static constexpr bool IsInstantRerorodEnabled = false;

    MachineModel MachineName;

    bool IsMachineUnlocked() const { return _isMachineUnlocked; }
    /// How many places one refill fills.
    int32_t RerorodCapacity() const;
    /// Seconds
    float MinimumRerorodTime() const;

    /// After the places that it fills.
    int32_t RunOrder() const override { return 200; }
    void Init(LevelStarter&) override;

protected:
    /// Of an unlocked machine only.
    virtual void Wire() = 0;

    void DefaultFoodServeHandler(FoodPlace* place);
    void DefaultFoodTrashHandler(FoodPlace* place);
    /// A tap on one of them puts its food on the fullest place of the group that takes it.
    void WireAddings(const std::vector<FoodProviderDescription>& addings,
                     const Engine::Ref<PlaceGroup>& places);
    /// The provider gives one food for all the places that it fills.
    static void FillFrom(FoodProvider& provider, PlaceGroup& places, int32_t count);

private:
    std::shared_ptr<const UpgradeLevelInfo> _upgradeLevelInfo;
    bool _isMachineUnlocked = false;
};

}  // namespace Rerorod
