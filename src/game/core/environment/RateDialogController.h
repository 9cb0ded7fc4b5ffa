#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct RateDialogControllerState;

class RateDialogController : public StateController<RateDialogControllerState> {
public:
    explicit RateDialogController(GameState& owner);
    ~RateDialogController() override;
};

}  // namespace Rerorod
