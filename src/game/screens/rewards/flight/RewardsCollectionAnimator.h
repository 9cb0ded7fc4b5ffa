#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/SoundId.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Engine {
class Image;
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class FlyingRewardBehaviour;
class FlyingRewardTarget;
class SkeletonGraphicsWrapper;
class TextWrapper;

/// One icon of a flight. Its picture sits on the object that flies.
class FlyingReward : public Engine::Component {
public:
    Engine::Ref<FlyingRewardBehaviour> FlyingComponent;
    Engine::Ref<Engine::Image> RewardImage;
    Engine::Ref<SkeletonGraphicsWrapper> AppearAnimation;
    Engine::Ref<TextWrapper> EventLetterText;
};

/// Where each kind of reward appears before it flies.
class RewardsStartingPositions : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> CoinRewardStartingPosition;
    Engine::Ref<Engine::SceneObject> CascadeRewardStartingPosition;
    Engine::Ref<Engine::SceneObject> PrestigeStartingPosition;

    Engine::Vector3 GetStartingPosition(const RewardItemInfo& item) const;
};

/// Lets one reward at a time pop up on the main screen, as a handful of icons under its amount, and fly into
/// its counter one after the other. It gives nothing: the player has the reward already.
class RewardsCollectionAnimator : public Engine::Component {
public:
    /// No more icons fly than there are views.
    std::vector<Engine::Ref<FlyingReward>> Views;
    Engine::Ref<Engine::SceneObject> ViewsParent;
    Engine::Ref<Engine::Text> CounterText;
    Engine::Ref<RewardsStartingPositions> StartingPositions;
    SoundId ItemAppearSound;
    SoundId ItemConsumedSound;

    void Init();
    /// False when it was cancelled; icons on their way still arrive.
    Engine::Task<bool> RunCollectionAnimation(std::optional<RewardItemInfo> item,
                                              Engine::CancellationToken token);

private:
    void ResetAllViews();
    Engine::Tween AnimateParent(float duration, const RewardItemInfo& item);
    void AnimateCounter(float duration, int32_t amount);
    Engine::Task<> AnimateItem(Engine::Ref<FlyingReward> view, Engine::Ref<FlyingRewardTarget> target,
                               RewardItemType type, int index);

    Engine::Vector3 _counterPosition;
    std::vector<Engine::Tween> _tweens;  // those that nobody waits for
};

}  // namespace Rerorod
