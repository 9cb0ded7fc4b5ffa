#pragma once

#include "game/basics/ids/KitchenModels.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Its object is there from a level of the upgrade on.
class UpgradeRequirement : public BaseLevelComponent {
public:
    int32_t RequiredUpgradeLevel = 0;
    UpgradeModel Upgrade;

    virtual bool IsActive() const;

    void Init(LevelStarter&) override { SetActive(IsActive()); }
};

/// Its object is there at that level only.
class ConcreteUpgradeRequirement : public UpgradeRequirement {
public:
    bool IsActive() const override;
};

/// A lock over a place that the upgrade does not give yet.
class LevelPortionLockView : public BaseLevelComponent {
public:
    int32_t MinPortionsToUnlockAmount = 0;
    UpgradeModel Upgrade;

    bool IsActive() const;

    void Init(LevelStarter&) override { SetActive(IsActive()); }
};

}  // namespace Rerorod
