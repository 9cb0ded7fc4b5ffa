#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/core/windows/GameComponent.h"

namespace Engine {
class Canvas;
}

namespace Rerorod {

class RewardCountView;
class RewardEffect;
class ShowRewardAnimation;
struct RewardItem;
struct RewardItemInfo;
class RewardEffect;
class ShowRewardAnimation;

/// What windows ask of anything that shows one reward. All but the reward itself may be missing.
class BaseRewardItemView : public GameComponent {
public:
    std::shared_ptr<Rerorod::RewardItemInfo> RewardItemInfo;

    /// Its own place in the order of drawing.
    Engine::Ref<Engine::Canvas> Canvas() const;
    virtual Engine::Ref<RewardCountView> ActiveCountView() const = 0;

    virtual void Init(const RewardItem& rewardItem) = 0;
    virtual void ShowGlow() = 0;
    virtual void HideGlow() = 0;
    /// To its counter. One that is not active says that nothing on the screen takes the reward.
    virtual Engine::Sequence GetFlyingAnimation(float startDelay, bool autoHideTarget) = 0;
    virtual Engine::Ref<Rerorod::ShowRewardAnimation> GetShowRewardAnimation() = 0;
    virtual Engine::Ref<Rerorod::RewardEffect> GetRewardEffect() const = 0;
};

}  // namespace Rerorod
