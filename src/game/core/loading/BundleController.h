#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;

class BundleController : public StateController<BaseState> {
public:
    BundleController(GameState& owner, OrvantaContext&);
    ~BundleController() override;
};

}  // namespace Rerorod
