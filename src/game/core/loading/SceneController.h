#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;

class SceneController : public StateController<BaseState> {
public:
    SceneController(GameState& owner, OrvantaContext&);
    ~SceneController() override;
};

}  // namespace Rerorod
