#pragma once

#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class SkeletonAnimationWrapper;

/// Lets the skeleton on its object play the animation of an upgrade's level.
class UpgradeAnimationPresenter : public BaseLevelComponent {
public:
    UpgradeModel Upgrade;
    bool LoopAnimation = false;
    std::vector<std::string> LevelValues{"state_1", "state_2"};

    int32_t CurLevel() const { return _curLevel; }
    /// One beyond the list is logged, and shows the last.
    void SetCurLevel(int32_t level);
    std::string CurrentValue() const;
    /// Goes on to the next level; after the last comes the first.
    void ChangeUpgrade();
    void Reset();

    void Init(LevelStarter&) override;

protected:
    virtual void UpdateAnimation(SkeletonAnimationWrapper& skeleton);

private:
    int32_t _curLevel = 0;
};

/// Lets the skeleton on its object wear the skin of an upgrade's level.
class UpgradeSkinPresenter : public UpgradeAnimationPresenter {
protected:
    void UpdateAnimation(SkeletonAnimationWrapper& skeleton) override;
};

}  // namespace Rerorod
