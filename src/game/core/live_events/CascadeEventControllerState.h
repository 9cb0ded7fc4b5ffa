#pragma once

#include <optional>
#include <string>

#include "game/core/state/BaseState.h"

namespace Rerorod {

struct CascadeEventControllerState : BaseState {
    std::optional<std::string> CascadeEventSystemStateRaw;  // the event system's own text
    int32_t PendingItems = 0;
    int32_t CacheVer = 0;  // of the event's pictures
    bool IsVisiblyStarted = false;
};

}  // namespace Rerorod
