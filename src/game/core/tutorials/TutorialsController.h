#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct TutorialsControllerState;

class TutorialsController : public StateController<TutorialsControllerState> {
public:
    explicit TutorialsController(GameState& owner);
    ~TutorialsController() override;
};

}  // namespace Rerorod
