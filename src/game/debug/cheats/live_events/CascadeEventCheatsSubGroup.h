#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Tells why no collection event runs, or how the running one stands, and pushes it on.
class CascadeEventCheatsSubGroup final : public CheatsGroup {
public:
    CascadeEventCheatsSubGroup();

private:
    static std::string StartCheckReport();
    static std::string ActiveEventReport();
};

}  // namespace Rerorod
