#pragma once

#include <optional>
#include <string>

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct PlayerInfoState : BaseState {
    std::optional<std::string> PlayerName;
    std::optional<std::string> PlayerAvatarId;
};

}  // namespace Rerorod
