#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
class PlayerInfoController;
class ProgressController;
class TimeController;
struct TournamentControllerState;

class TournamentController : public StateController<TournamentControllerState> {
public:
    TournamentController(GameState& owner, OrvantaContext&, TimeController&, ProgressController&,
                         PlayerInfoController&);
    ~TournamentController() override;
};

}  // namespace Rerorod
