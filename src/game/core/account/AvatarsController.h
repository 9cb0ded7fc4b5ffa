#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;

class AvatarsController : public StateController<BaseState> {
public:
    AvatarsController(GameState& owner, OrvantaContext&);
    ~AvatarsController() override;
};

}  // namespace Rerorod
