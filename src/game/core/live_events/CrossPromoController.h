#pragma once

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class TimeController;
struct CrossPromoControllerState;

class CrossPromoController : public StateController<CrossPromoControllerState> {
public:
    CrossPromoController(GameState& owner, TimeController&, QL::IConfigsLoader&);
    ~CrossPromoController() override;
};

}  // namespace Rerorod
