/*
 * Declares the controllers for the player's belongings, which share one pattern: each derives from
 * StateController with its own record struct as the template argument, and takes the owning
 * GameState first. The record structs and the other controllers are only forward-declared, which
 * keeps their definitions out of every file that includes this one. For that reason constructors
 * and destructors are only declared here and get their bodies in the source file.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

/// What the player owns and buys. Where a controller has no operations yet, it keeps its record through
/// loads and saves, and nothing more.
namespace Rerorod {

class BoostersController;
class DefsController;
class OrvantaContext;
class ProgressController;
class TimeController;

// These structs are incomplete here. Code that reads a record's fields must include the definition
// of that record as well.
struct BoostersControllerState;
struct CompensationsControllerState;
struct CurrencyControllerState;
struct EnergyControllerState;
struct PurchasesControllerState;
struct RandomBoosterState;
struct RewardItem;
struct RewardItemInfo;
struct RewardsControllerState;

class CurrencyController : public StateController<CurrencyControllerState> {
public:
    explicit CurrencyController(GameState& owner);
    ~CurrencyController() override;

    int32_t GetCurrencyValue(CurrencyType type) const;
};

// Both conversions are static, so they can be called without a controller and before any state is
// loaded.
class RewardsController : public StateController<RewardsControllerState> {
public:
    RewardsController(GameState& owner, OrvantaContext&);
    ~RewardsController() override;

    /// Null for an unknown type.
    static std::shared_ptr<RewardItem> ConvertRewardInfoToRewardItem(
        std::shared_ptr<RewardItemInfo> rewardItemInfo);
    /// In the same order, without those of an unknown type.
    static std::vector<std::shared_ptr<RewardItem>> ConvertRewardInfosToRewardItems(
        const std::vector<RewardItemInfo>& rewardInfos, const std::string& source);
};

class BoostersController : public StateController<BoostersControllerState> {
public:
    BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&);
    ~BoostersController() override;
};

class RandomBoosterController : public StateController<RandomBoosterState> {
public:
    // The references fix an order of construction: a ProgressController and a BoostersController
    // must exist before this controller can be made.
    RandomBoosterController(GameState& owner, OrvantaContext&, ProgressController&, BoostersController&);
    ~RandomBoosterController() override;
};

class EnergyController : public StateController<EnergyControllerState> {
public:
    EnergyController(GameState& owner, DefsController&, TimeController&);
    ~EnergyController() override;
};

class PurchasesController : public StateController<PurchasesControllerState> {
public:
    PurchasesController(GameState& owner, DefsController&);
    ~PurchasesController() override;

    /// In money.
    float TotalMoneySpent() const;
};

class CompensationsController : public StateController<CompensationsControllerState> {
public:
    explicit CompensationsController(GameState& owner);
    ~CompensationsController() override;
};

}  // namespace Rerorod
