#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/AnimationFrames.h"

namespace Engine {
class CanvasGroup;
class Object;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class SkeletonGraphicsWrapper;

/// A skeleton that plays once, where a reward appears or lands.
class BaseRewardEffect : public Engine::Component {
public:
    /// When empty, the first one below.
    Engine::Ref<SkeletonGraphicsWrapper> Animation;
    std::string AnimationName;

    virtual void Play();
    void Hide();
    virtual void OnCompleteAnimation() { Hide(); }

    void Validate() override;
    void OnCreate() override { Hide(); }
};

/// Fades in as it begins, and out when it is through.
class RewardEffect : public BaseRewardEffect {
public:
    static constexpr float FadeDuration = 0.4f;

    void Play() override;
    void OnCompleteAnimation() override;
};

/// Gives a counter a push when a reward lands in it.
class UiRewardCollectEffect : public BaseRewardEffect {
public:
    /// What is pushed; when empty, its own object.
    Engine::Ref<Engine::SceneObject> UiRoot;
    float PunchDuration = 0.1f;
    bool PlayPunchPosition = true;
    Engine::Vector3 PunchDirection{0, 3, 0};
    int32_t PunchVibrato = 1;
    bool PlayPunchScale = false;
    float ScalePunchOffset = 0.1f;
    int32_t ScalePunchVibrato = 5;

    void Play() override;
    /// Cuts the next animation short after so many seconds; a negative time lets it play.
    void SetupDuration(float duration) { _duration = duration; }
    void OnCompleteAnimation() override;

    void Validate() override;
    void OnFrame() override;

private:
    Engine::Sequence _sequence;
    float _duration = -1;
    bool _isPlaying = false;
};

/// How an item fades in and its picture grows, as a designer has timed it.
class ShowRewardAnimation : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> AlphaItem;
    Engine::Ref<Engine::SceneObject> RewardImageTransform;
    // The start of each step counts from the start of the one before.
    std::vector<FloatAnimationFrames> FadeAnimations;
    std::vector<FloatAnimationFrames> RewardImageScaleAnimations;
    Engine::Ease Ease = Engine::Ease::Linear;
    float Fps = 30;

    void Hide();
    void SetOnCompleteAction(std::function<void()> action) { _onCompleteAction = std::move(action); }
    Engine::Sequence CreateAnimation(const Engine::Ref<Engine::Object>& owner);

private:
    std::function<void()> _onCompleteAction;
};

}  // namespace Rerorod
