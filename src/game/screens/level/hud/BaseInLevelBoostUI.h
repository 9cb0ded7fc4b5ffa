#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class SelectableBoosterButton;

/// Lets the selectable booster button below it use its booster at once, in the running level.
class BaseInLevelBoostUI : public BaseLevelComponent {
public:
    /// From Setup on.
    Engine::Ref<SelectableBoosterButton> BoosterButton;

    Rerorod::BoosterType BoosterType() const;
    void Setup();
    void OnInLevelBoosterPress();
};

}  // namespace Rerorod
