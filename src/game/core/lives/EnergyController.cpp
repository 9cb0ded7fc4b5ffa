/*
 * Keeps the count of lives and two dates in the state: when the next delivery is due and when
 * endless lives end. The minimum date stands for none in both. Additions all go through
 * AddEnergyAmount, which limits, announces and saves them, and clears the delivery once the
 * maximum is reached. Nothing here starts a delivery after a life is spent; the caller must use
 * StartDelivery, and later CompleteDelivery to collect what is due.
 */
#include "game/core/lives/EnergyController.h"

#include <algorithm>

#include "game/config/lives/EnergyInfo.h"
#include "game/core/lives/EnergyControllerState.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Runtime::DateTime;

EnergyController::EnergyController(GameState& owner, DefsController& defsController,
                                   TimeController& timeController)
    : StateController(owner), _defsController(defsController), _timeController(timeController) {}

EnergyController::~EnergyController() = default;

void EnergyController::PostLoad() {
    StateController::PostLoad();
    // The flag is set in the same step as it is read, so the starting lives are granted on the
    // first load only.
    if (!std::exchange(_state->FirstDelivery, true)) AddEnergyAmount(MaxEnergy(), false, true);
}

int32_t EnergyController::EnergyAmount() const {
    return _state->EnergyAmount;
}

int32_t EnergyController::MaxEnergy() const {
    return _defsController.EnergyInfo()->MaxEnergy;
}

int32_t EnergyController::AllLivesPrice() const {
    return _defsController.EnergyInfo()->AllLivesPrice;
}

bool EnergyController::CanStartLevel() const {
    // Under NewGameplay the count of lives does not matter for starting a level.
    return _defsController.FeaturesInfo()->NewGameplay || EnergyAmount() > 0 || IsEndlessEnergy();
}

void EnergyController::AddEnergyAmount(int32_t amount, bool isPurchase, bool checkMaxValue, int32_t priceHard,
                                       const std::string& reason) {
    const int32_t sum = Runtime::SaturatingAdd(EnergyAmount(), amount);
    // The current count is part of the upper limit so that a capped addition never takes away
    // surplus lives: with a maximum of 5 and 8 lives, adding 1 leaves 8. With 4 lives, adding 3
    // gives 5.
    _state->EnergyAmount =
        checkMaxValue ? std::clamp(sum, 0, std::max({MaxEnergy(), EnergyAmount(), 0})) : sum;
    // The event carries the amount asked for, which may be more than the limit let in.
    QL::EventManager::Fire(
        EnergyChanged{EnergyAmount(), amount, IsMaxEnergy(), isPurchase, priceHard, reason});
    ResetDeliveryOnMaxLives();
    Owner.Save(false);
}

void EnergyController::MaximizeEnergyAmount() {
    if (EnergyAmount() <= MaxEnergy()) AddEnergyAmount(MaxEnergy() - EnergyAmount(), false, true);
}

bool EnergyController::TrySpendEnergy() {
    // False does not mean that the level may not be played: endless lives also end here, with
    // nothing taken.
    if (IsEndlessEnergy() || EnergyAmount() <= 0) return false;
    DecreaseEnergyAmount(LevelFailCost);
    Owner.Save(false);
    return true;
}

void EnergyController::DecreaseEnergyAmount(int32_t amount) {
    // Taking more than there is empties the count, and a negative amount takes nothing. Saving is
    // left to the caller, as TrySpendEnergy does.
    amount = std::max(std::min(amount, EnergyAmount()), 0);
    _state->EnergyAmount -= amount;
    QL::EventManager::Fire(EnergyChanged{EnergyAmount(), -amount, IsMaxEnergy(), false, 0, ""});
}

QL::TimeDelta EnergyController::DeliveryTime() const {
    return _defsController.EnergyInfo()->EnergyRestoreTime;
}

bool EnergyController::IsCompleteDelivery() const {
    return _state->DeliveryTime <= DateTime::MinValue();
}

QL::TimeDelta EnergyController::GetDeliveryTimeDelta() const {
    return TimeUntil(_state->DeliveryTime);
}

QL::TimeDelta EnergyController::GetDeliveryTimeForEnergy(int32_t count) const {
    if (IsEnoughEnergy(count) || IsEndlessEnergy()) return {};
    const int32_t deliveries = (count - EnergyAmount()) / LivesPerDelivery();
    return QL::TimeDelta(Runtime::TimeSpan(DeliveryTime().Span.Ticks * deliveries));
}

void EnergyController::StartDelivery() {
    // Counts a full period from now, replacing the date of a delivery already on its way.
    _state->DeliveryTime = _timeController.InterpolatedTime() + DeliveryTime();
    Owner.Save(false);
}

void EnergyController::CompleteDelivery() {
    const int64_t overdue = (_timeController.InterpolatedTime() - _state->DeliveryTime).Ticks;
    if (IsCompleteDelivery() || overdue < 0) return;

    // At least one tick, since a config with no restore time would otherwise divide by zero.
    const int64_t period = std::max<int64_t>(DeliveryTime().Span.Ticks, 1);
    // The one that fell due at the noted date counts too, hence the 1. With a period of 30 minutes
    // and 70 minutes overdue, 70 / 30 + 1 = 3 deliveries; the date moves on by 90 minutes and the
    // next is due in 20, so time already waited is kept.
    const int64_t deliveries = overdue / period + 1;
    const auto count = static_cast<int32_t>(std::min<int64_t>(deliveries, INT32_MAX));
    _state->RestoredLivesInRow += count;
    _state->DeliveryTime += Runtime::TimeSpan(deliveries * period);
    // This must come last: when the lives reach the maximum, it clears the date and the row count
    // that were just advanced.
    AddEnergyAmount(Runtime::SaturatingMultiply(count, LivesPerDelivery()), false, true);
}

void EnergyController::ResetDeliveryOnMaxLives() {
    if (!IsMaxEnergy()) return;
    _state->RestoredLivesInRow = 0;
    _state->DeliveryTime = DateTime::MinValue();
}

bool EnergyController::IsCompleteEndlessEnergy() const {
    return _state->EndlessEnergyTime <= DateTime::MinValue();
}

QL::TimeDelta EnergyController::GetEndlessEnergyDelta() const {
    return TimeUntil(_state->EndlessEnergyTime);
}

void EnergyController::AddEndlessEnergy(Runtime::TimeSpan duration) {
    // Further time is put after the noted end: with 20 minutes left, 30 more give 50. With no end
    // noted, it runs from now.
    const DateTime start =
        IsCompleteEndlessEnergy() ? _timeController.InterpolatedTime() : _state->EndlessEnergyTime;
    _state->EndlessEnergyTime = start + duration;
    MaximizeEnergyAmount();
    QL::EventManager::Fire(EndlessEnergyChanged{GetEndlessEnergyDelta(), QL::TimeDelta(duration)});
    Owner.Save(true);
}

void EnergyController::CompleteEndlessEnergy() {
    _state->EndlessEnergyTime = DateTime::MinValue();
    QL::EventManager::Fire(EndlessEnergyChanged{});
    Owner.Save(false);
}

/// A config without a section on lives holds 0.
int32_t EnergyController::LivesPerDelivery() const {
    // At least 1, because GetDeliveryTimeForEnergy divides by it.
    return std::max(_defsController.EnergyInfo()->AddEnergyAmount, 1);
}

QL::TimeDelta EnergyController::TimeUntil(DateTime end) const {
    // A date that has passed, or the minimum date, gives zero rather than a negative span;
    // IsEndlessEnergy relies on this.
    return QL::TimeDelta(std::max(end - _timeController.InterpolatedTime(), Runtime::TimeSpan::Zero()));
}

}  // namespace Rerorod
