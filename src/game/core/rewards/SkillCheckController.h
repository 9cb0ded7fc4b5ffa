#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;

class SkillCheckController : public StateController<BaseState> {
public:
    SkillCheckController(GameState& owner, OrvantaContext&);
    ~SkillCheckController() override;
};

}  // namespace Rerorod
