#pragma once

#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
class Slider;
}  // namespace Engine

namespace Rerorod {

class ObjectScaleAnimation;
class OrderSlider;
class SkeletonGraphicsWrapper;

/// One heart of an OrderSlider, which stands for a stretch of the bar. While an event runs, one that is not
/// empty sets an item free when it bursts.
class OrderHeart : public Engine::Component {
public:
    /// Pops in.
    Engine::Ref<Engine::SceneObject> HeartRectTransform;
    Engine::Ref<Engine::Slider> HeartSlider;
    /// Swells and shrinks when the heart bursts.
    Engine::Ref<ObjectScaleAnimation> HeartAnimation;
    // May be missing
    Engine::Ref<SkeletonGraphicsWrapper> TastyTimeAnimation;
    Engine::Ref<SkeletonGraphicsWrapper> HeartsDisappearanceAnimationGlow;
    Engine::Ref<SkeletonGraphicsWrapper> HeartsDisappearanceAnimation;
    Engine::Color HeartsDisappearanceColor;
    float ScaleFactor = 2;
    float DisappearanceAnimationTimeScale = 0.5f;
    // Seconds
    float ScaleDuration = 0.16f;
    float DelayBetweenHearts = 0.03f;
    float DisappearanceTime = 0;

    /// Full at the first value of the bar, empty at the second.
    void Init(float maxValue, float minValue, OrderSlider& orderSlider);
    void UpdateHeartState(float currentValue);
    bool IsHeartActive() const;
    void Reset();

    void AnimateAppearance(float delay);
    void AnimateDisappearance();
    /// It does not follow the bar until it is full again.
    void AnimateTastyTime(float delay);

private:
    void PlayBurst();

    Engine::Ref<OrderSlider> _orderSlider;
    Engine::Sequence _sequence;
    float _maxValue = 0;
    float _minValue = 0;
    bool _isTimerPaused = false;
};

}  // namespace Rerorod
