#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct AfCampaignControllerState;

class AbTestConfigSelectionController : public StateController<AfCampaignControllerState> {
public:
    AbTestConfigSelectionController(GameState& owner, OrvantaContext&);
    ~AbTestConfigSelectionController() override;
};

}  // namespace Rerorod
