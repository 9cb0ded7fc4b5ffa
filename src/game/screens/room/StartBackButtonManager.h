#pragma once

#include "game/screens/scene/BaseBackButtonManager.h"

namespace Rerorod {

/// On the main screen the back key asks whether to quit. It waits while a purchase is under way.
class StartBackButtonManager : public BaseBackButtonManager {
public:
    StartBackButtonManager() { Name = "StartBackButtonManager"; }
    bool TryGoToBack() override;
};

}  // namespace Rerorod
