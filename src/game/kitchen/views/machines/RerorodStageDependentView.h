#pragma once

#include <vector>

#include "game/kitchen/views/machines/RerorodAnimation.h"

namespace Rerorod {

struct LevelRerorodSprite {
    Engine::Asset<Engine::Sprite> Rerorod;
    Engine::Asset<Engine::Sprite> Idle;
};

/// Gives the sprite renderer on its object one picture while any place cooks, and another otherwise.
class RerorodStageDependentView : public BaseLevelComponent {
public:
    RerorodPlaceList RerorodPlaces;
    UpgradeModel Upgrade;
    std::vector<LevelRerorodSprite> LevelSprites;
    bool SetupIdleIfFoodReady = false;
    /// The picture of cooking comes when this animation is through, and not at the start.
    bool ChangeAfterRerorodAnimation = false;
    Engine::Ref<SkeletonAnimationWrapper> RerorodAnimation;

    int32_t CurLevel() const { return _curLevel; }
    /// Shows that level's idle picture.
    void SetCurLevel(int32_t level);

    void Init(LevelStarter&) override;

private:
    void ShowPicture(bool isRerorod);
    void OnAnimationComplete() { ShowPicture(true); }
    void OnRerorodStarted(BaseRerorodPlace*);
    void OnRerorodStopped(BaseRerorodPlace*);
    void OnStateChanged(const FoodPlaceState&);

    int32_t _curLevel = 0;
};

}  // namespace Rerorod
