#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct CascadeEventControllerState;

class CascadeEventController : public StateController<CascadeEventControllerState> {
public:
    CascadeEventController(GameState& owner, OrvantaContext&);
    ~CascadeEventController() override;
};

}  // namespace Rerorod
