#pragma once

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class TimeController;
struct BoostersControllerState;

class BoostersController : public StateController<BoostersControllerState> {
public:
    BoostersController(GameState& owner, TimeController&, QL::IConfigsLoader&);
    ~BoostersController() override;
};

}  // namespace Rerorod
