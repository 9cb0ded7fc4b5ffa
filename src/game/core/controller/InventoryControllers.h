#pragma once

#include "game/config/enums/RewardEnums.h"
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

struct BoostersControllerState;
struct CompensationsControllerState;
struct CurrencyControllerState;
struct EnergyControllerState;
struct PurchasesControllerState;
struct RandomBoosterState;
struct RewardsControllerState;

class CurrencyController : public StateController<CurrencyControllerState> {
public:
    explicit CurrencyController(GameState& owner);
    ~CurrencyController() override;

    int32_t GetCurrencyValue(CurrencyType type) const;
};

class RewardsController : public StateController<RewardsControllerState> {
public:
    RewardsController(GameState& owner, OrvantaContext&);
    ~RewardsController() override;
};

class BoostersController : public StateController<BoostersControllerState> {
public:
    BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&);
    ~BoostersController() override;
};

class RandomBoosterController : public StateController<RandomBoosterState> {
public:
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
