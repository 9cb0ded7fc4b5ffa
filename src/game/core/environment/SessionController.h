#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct SessionControllerState;

class SessionController : public StateController<SessionControllerState> {
public:
    explicit SessionController(GameState& owner);
    ~SessionController() override;
};

}  // namespace Rerorod
