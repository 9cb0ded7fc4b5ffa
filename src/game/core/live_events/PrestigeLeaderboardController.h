#pragma once

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class CurrencyController;
class PlayerInfoController;
class ProgressController;
class TimeController;
struct PrestigeLeaderboardState;

class PrestigeLeaderboardController : public StateController<PrestigeLeaderboardState> {
public:
    PrestigeLeaderboardController(GameState& owner, TimeController&, ProgressController&, CurrencyController&,
                                  QL::IConfigsLoader&, PlayerInfoController&);
    ~PrestigeLeaderboardController() override;
};

}  // namespace Rerorod
