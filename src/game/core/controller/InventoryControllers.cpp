#include "game/core/controller/InventoryControllers.h"

#include "game/core/controller/state/InventoryStates.h"
#include "game/core/controller/state/PurchasesState.h"

namespace Rerorod {

CurrencyController::CurrencyController(GameState& owner) : StateController(owner) {}
CurrencyController::~CurrencyController() = default;

int32_t CurrencyController::GetCurrencyValue(CurrencyType type) const {
    return _state->Currencies.Get(type);
}

RewardsController::RewardsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
RewardsController::~RewardsController() = default;

BoostersController::BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&)
    : StateController(owner) {}
BoostersController::~BoostersController() = default;

RandomBoosterController::RandomBoosterController(GameState& owner, OrvantaContext&, ProgressController&,
                                                 BoostersController&)
    : StateController(owner) {}
RandomBoosterController::~RandomBoosterController() = default;

EnergyController::EnergyController(GameState& owner, DefsController&, TimeController&)
    : StateController(owner) {}
EnergyController::~EnergyController() = default;

PurchasesController::PurchasesController(GameState& owner, DefsController&) : StateController(owner) {}
PurchasesController::~PurchasesController() = default;

float PurchasesController::TotalMoneySpent() const {
    return _state->PlayerInfo.TotalMoneySpent();
}

CompensationsController::CompensationsController(GameState& owner) : StateController(owner) {}
CompensationsController::~CompensationsController() = default;

}  // namespace Rerorod
