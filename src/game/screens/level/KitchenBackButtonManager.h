#pragma once

#include "game/screens/scene/BaseBackButtonManager.h"

namespace Rerorod {

/// In a level the back key pauses. It does not skip the rewards of a win.
class KitchenBackButtonManager : public BaseBackButtonManager {
public:
    KitchenBackButtonManager() { Name = "KitchenBackButtonManager"; }
    bool TryGoToBack() override;
};

}  // namespace Rerorod
