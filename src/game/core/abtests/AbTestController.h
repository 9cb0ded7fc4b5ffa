#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class AbTestConfigSelectionController;
struct AbTestControllerState;

class AbTestController : public StateController<AbTestControllerState> {
public:
    AbTestController(GameState& owner, AbTestConfigSelectionController&);
    ~AbTestController() override;
};

}  // namespace Rerorod
