#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct RewardsControllerState;
struct RewardItem;
struct RewardItemInfo;

class RewardsController : public StateController<RewardsControllerState> {
public:
    RewardsController(GameState& owner, OrvantaContext&);
    ~RewardsController() override;
};

}  // namespace Rerorod
