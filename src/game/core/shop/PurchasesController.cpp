#include "game/core/shop/PurchasesController.h"

#include "game/core/shop/PurchasesState.h"

namespace Rerorod {

PurchasesController::PurchasesController(GameState& owner, DefsController&) : StateController(owner) {}
PurchasesController::~PurchasesController() = default;

float PurchasesController::TotalMoneySpent() const {
    return _state->PlayerInfo.TotalMoneySpent();
}

}  // namespace Rerorod
