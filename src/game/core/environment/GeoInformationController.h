#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct GeoInformationControllerState;

class GeoInformationController : public StateController<BaseState, GeoInformationControllerState> {
public:
    explicit GeoInformationController(GameState& owner);
    ~GeoInformationController() override;
};

}  // namespace Rerorod
