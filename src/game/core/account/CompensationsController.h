#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct CompensationsControllerState;

class CompensationsController : public StateController<CompensationsControllerState> {
public:
    explicit CompensationsController(GameState& owner);
    ~CompensationsController() override;
};

}  // namespace Rerorod
