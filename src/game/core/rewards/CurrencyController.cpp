#include "game/core/rewards/CurrencyController.h"

#include "game/core/rewards/CurrencyControllerState.h"

namespace Rerorod {

CurrencyController::CurrencyController(GameState& owner) : StateController(owner) {}
CurrencyController::~CurrencyController() = default;

int32_t CurrencyController::GetCurrencyValue(CurrencyType type) const {
    return _state->Currencies.Get(type);
}

}  // namespace Rerorod
