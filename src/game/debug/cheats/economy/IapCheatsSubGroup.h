#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for the channel of payments.
class IapCheatsSubGroup final : public CheatsGroup {
public:
    IapCheatsSubGroup();
};

}  // namespace Rerorod
