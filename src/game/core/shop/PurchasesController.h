#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class DefsController;
struct PurchasesControllerState;

class PurchasesController : public StateController<PurchasesControllerState> {
public:
    PurchasesController(GameState& owner, DefsController&);
    ~PurchasesController() override;

    /// In money.
    float TotalMoneySpent() const;
};

}  // namespace Rerorod
