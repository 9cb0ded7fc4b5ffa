#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// Whom rewards hand their endless boosters to: the scene's booster manager, which decides whether the time
/// runs at once. `GameState::TryGetManager<IEndlessBoosterReceiver>()` finds it.
class IEndlessBoosterReceiver {
public:
    virtual ~IEndlessBoosterReceiver() = default;

    virtual void AddEndlessBooster(BoosterType type, Runtime::TimeSpan timeSpan) = 0;
};

}  // namespace Rerorod
