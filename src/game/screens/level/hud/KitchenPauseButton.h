#pragma once

#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Lets the button on its object open the pause window.
class KitchenPauseButton : public BaseLevelComponent {
public:
    void Init(LevelStarter& starter) override;

private:
    void OnClick();
};

}  // namespace Rerorod
