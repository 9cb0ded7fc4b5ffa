#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Tells how login and cloud save stand. No menu has it.
class BrainCloudCheatsGroup final : public CheatsGroup {
public:
    BrainCloudCheatsGroup();

private:
    static std::string LoginReport();
    static std::string UploadReport();
};

}  // namespace Rerorod
