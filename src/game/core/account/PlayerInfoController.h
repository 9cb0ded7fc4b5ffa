#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct PlayerInfoState;

class PlayerInfoController : public StateController<PlayerInfoState> {
public:
    explicit PlayerInfoController(GameState& owner);
    ~PlayerInfoController() override;
};

}  // namespace Rerorod
