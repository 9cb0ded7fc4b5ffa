#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BoosterView.h"

namespace Engine {
class SkeletonData;
}  // namespace Engine

namespace Rerorod {

class SkeletonGraphicsWrapper;

/// A booster's picture that moves when it is chosen: by the booster's own skeleton when it has one, or else
/// with a little jump. Otherwise it stands still.
class BoosterAnimationView : public BoosterView {
public:
    static constexpr float ClickAnimationScale = 1;
    static constexpr float IdleAnimationScale = 0;
    static constexpr float FlareInterval = 4;  // seconds

    std::string ClickAnimation = "click";
    std::string IdleAnimation = "idle";
    Engine::Ref<SkeletonGraphicsWrapper> SkeletonGraphic;

    void SetupDefaultView(BoosterType type) override;
    void SetupInactiveView(BoosterType type) override;
    void OnSelectView(BoosterType type) override;

    bool HasAnimation(BoosterType type) const { return GetAnimation(type) != nullptr; }
    Engine::Asset<Engine::SkeletonData> GetAnimation(BoosterType type) const;
    void SetupTimeScale(float timeScale);
    void SetupSkin(const std::string& skin);
    void GoToIdle();
    void RestartFlareSequence();
    void PauseFlareSequence() { _flareSequence.Pause(); }
    void RunTweenAnimation();

    void OnDisable() override { _flareSequence.Kill(); }

private:
    void OnClickAnimationComplete();

    Engine::Sequence _flareSequence;
    bool _isClickPlaying = false;
};

}  // namespace Rerorod
