#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct LevelFontControllerState;

class LevelFontController : public StateController<LevelFontControllerState> {
public:
    explicit LevelFontController(GameState& owner);
    ~LevelFontController() override;
};

}  // namespace Rerorod
