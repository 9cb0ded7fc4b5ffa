#pragma once

#include <functional>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/motion/AnimationFrames.h"

namespace Engine {
class CanvasGroup;
class Object;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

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
    /// For designers: plays it by itself, from the beginning.
    void Test();

private:
    std::function<void()> _onCompleteAction;
};

}  // namespace Rerorod
