/*
 * Tells listeners about changes to boosters, energy, currencies and time without advertisements.
 * Events for amounts carry a value together with its change and a textual reason, so a listener
 * can show the difference without remembering an earlier amount. Tick events carry just a time
 * span, and the endless variants have types of their own, apart from the counted amounts.
 */
#pragma once

#include <cstdint>
#include <string>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "ql/docs/TimeDelta.h"

/// What the player owns: boosters, lives, currencies, time without advertisements.
namespace Rerorod {

class VisitorOrderController;

struct BoosterSelected {
    Rerorod::BoosterType BoosterType{};
    bool IsSelected = false;
};
struct AllBoosterSelectionChanged {
    bool IsSelected = false;
};
struct BoosterActivated {
    bool IsPurchasedBooster = false;
    Rerorod::BoosterType BoosterType{};
};
struct BoosterDeactivated {
    Rerorod::BoosterType BoosterType{};
};
struct BoosterAmountChanged {
    Rerorod::BoosterType BoosterType{};
    int32_t BoosterAmount = 0;
    int32_t ChangeAmount = 0;
    std::string Reason;
};
struct BoosterEndlessChanged {
    Rerorod::BoosterType BoosterType{};
    bool Active = false;
};
struct EndlessBoosterTick {
    Rerorod::BoosterType BoosterType{};
    QL::TimeDelta TimeDelta;
};
struct BoosterSecondChance {
    LevelLimitType Type{};
};
// The pointer does not own the visitor's controller and is null unless the sender sets it.
struct BoosterSweetDreamsVisitorSelected {
    Rerorod::VisitorOrderController* VisitorOrderController = nullptr;
};
struct BoosterAdditionalTime {};
struct BoosterAdditionalVisitors {};
struct BoosterDoubleIncome {};
struct BoosterInstantRerorod {};

struct EnergyChanged {
    int32_t Energy = 0;
    int32_t ChangeAmount = 0;
    bool IsEnergyMax = false;
    bool IsPurchased = false;
    int32_t PriceHard = 0;
    std::string Reason;
};
struct EnergyDepleted {
    int32_t CurrentAmount = 0;
};
struct EnergyTick {
    QL::TimeDelta TimeDelta;
};
struct EndlessEnergyTick {
    QL::TimeDelta TimeDelta;
};
struct EndlessEnergyChanged {
    QL::TimeDelta RemainingTime;
    QL::TimeDelta ChangeAmount;

    // Decided by RemainingTime alone, whatever ChangeAmount says: with 30 seconds left it is true,
    // and it turns false at exactly zero.
    bool Enabled() const { return !RemainingTime.IsZero(); }
};
struct CurrencyChanged {
    CurrencyType Type{};
    int32_t Value = 0;
    int32_t ChangeAmount = 0;
    std::string Reason;
};
struct NoAdsTimeAdded {
    QL::TimeDelta AddedTime;
};

}  // namespace Rerorod
