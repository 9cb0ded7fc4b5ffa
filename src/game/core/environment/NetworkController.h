#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class DefsController;

class NetworkController : public BaseStateController {
public:
    NetworkController(GameState& owner, DefsController&);
    ~NetworkController() override;
};

}  // namespace Rerorod
