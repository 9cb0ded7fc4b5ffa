#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct UpgradesControllerState;

class UpgradesController : public StateController<UpgradesControllerState> {
public:
    explicit UpgradesController(GameState& owner);
    ~UpgradesController() override;
};

}  // namespace Rerorod
