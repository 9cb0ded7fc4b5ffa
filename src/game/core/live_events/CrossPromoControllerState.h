#pragma once

#include <optional>
#include <string>

#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct CrossPromoControllerState : BaseState {
    std::optional<std::string> CrossPromoSystemState;  // the promotion system's own text
    Runtime::DateTime LastPromoShownDate;
    std::optional<std::string> LastPromoId;
    int32_t CacheVer = 0;  // of the promotions' pictures
};

}  // namespace Rerorod
