#pragma once

#include <vector>

#include "engine/tasks/Task.h"
#include "game/basics/ids/KitchenModels.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Marks the template of the sparkle.
class UpgradeEffectView : public Engine::Component {};

/// Lets something sparkle the first time that the kitchen has it.
class UpgradeEffect : public BaseLevelComponent {
public:
    /// Those of the upgrade at which that happens.
    std::vector<int32_t> Levels;
    UpgradeModel Upgrade;

    void Init(LevelStarter&) override;

private:
    Engine::Task<> MarkAsShown();
};

}  // namespace Rerorod
