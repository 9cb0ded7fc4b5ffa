#pragma once

#include <string>

#include "game/core/state/StateController.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

class DefsController;
class TimeController;
struct EnergyControllerState;

/// The player's lives, which the code calls energy. Missing ones come back step by step, each step a
/// delivery; bought and won ones may lie above the maximum; while lives are endless, levels cost none. All
/// times are dates, so that they pass while the game is closed too. It has no timer: the scene's
/// EnergyManager looks at the clock.
class EnergyController : public StateController<EnergyControllerState> {
public:
    static constexpr int32_t LevelFailCost = 1;

    EnergyController(GameState& owner, DefsController& defsController, TimeController& timeController);
    ~EnergyController() override;

    int32_t EnergyAmount() const;
    int32_t MaxEnergy() const;
    int32_t AllLivesPrice() const;
    bool IsMaxEnergy() const { return IsMaxEnergyAmount(EnergyAmount()); }
    bool IsMaxEnergyAmount(int32_t amount) const { return amount >= MaxEnergy(); }
    bool IsEnoughEnergy(int32_t energy) const { return EnergyAmount() >= energy; }
    bool CanStartLevel() const;

    /// With `checkMaxValue` lives never rise above the maximum, but those that lie there stay.
    void AddEnergyAmount(int32_t amount, bool isPurchase, bool checkMaxValue, int32_t priceHard = 0,
                         const std::string& reason = {});
    void MaximizeEnergyAmount();
    /// Takes a level's life; false when there is none, or they are endless.
    bool TrySpendEnergy();
    void DecreaseEnergyAmount(int32_t amount);

    /// How long one delivery takes.
    QL::TimeDelta DeliveryTime() const;
    /// No delivery is on its way.
    bool IsCompleteDelivery() const;
    /// How long the delivery on its way still takes.
    QL::TimeDelta GetDeliveryTimeDelta() const;
    /// Whole deliveries until there are so many lives.
    QL::TimeDelta GetDeliveryTimeForEnergy(int32_t count) const;
    QL::TimeDelta GetFullEnergyDeliveryTime() const { return GetDeliveryTimeForEnergy(MaxEnergy()); }
    void StartDelivery();
    /// Brings all deliveries that are due by now.
    void CompleteDelivery();
    void ResetDeliveryOnMaxLives();

    bool IsEndlessEnergy() const { return !GetEndlessEnergyDelta().IsZero(); }
    /// No time of endless lives is noted, not even one that has passed.
    bool IsCompleteEndlessEnergy() const;
    QL::TimeDelta GetEndlessEnergyDelta() const;
    void AddEndlessEnergy(Runtime::TimeSpan duration);
    void CompleteEndlessEnergy();

    void PostLoad() override;

private:
    int32_t LivesPerDelivery() const;
    QL::TimeDelta TimeUntil(Runtime::DateTime end) const;

    DefsController& _defsController;
    TimeController& _timeController;
};

}  // namespace Rerorod
