#pragma once

#include <vector>

#include "game/common_ui/SliderWrapper.h"

namespace Rerorod {

class AlphaAnimationImageWrapper;
class EventItemsAnimator;
class OrderHeart;
class OrderView;
class SkeletonGraphicsWrapper;

/// A visitor's patience, from 1 down to 0, in hearts that empty one after the other. One that is empty stays
/// so when the bar rises again. Each change of their number is an OrderHeartCountChanged.
class OrderSlider : public SliderWrapper {
public:
    /// The first empties first.
    std::vector<Engine::Ref<OrderHeart>> Hearts;
    // Seconds
    float DelayBetweenHeartsHide = 0.1f;
    float DelayBetweenHeartsAppear = 0.1f;
    // May be missing
    /// Warns in the last quarter.
    Engine::Ref<AlphaAnimationImageWrapper> Frame;
    Engine::Ref<SkeletonGraphicsWrapper> TastyTimeBarAnimation;
    Engine::Ref<Rerorod::EventItemsAnimator> EventItemsAnimator;

    void Init(OrderView& orderView);
    void InitializeHearts(int32_t numberOfHearts);
    void SetSliderValue(float value);
    int32_t LeftHeartsCount() const { return static_cast<int32_t>(_activeHearts.size()); }
    static bool IsEventActive();

    void AnimateHeartsAppearance();
    /// The hearts of a visitor who was served burst.
    void AnimateHeartHide(bool isFree);
    /// Fills so many hearts again.
    void AnimateTastyTime(int32_t numberOfHearts);
    void AnimateEventItem(Engine::Vector3 position);
    void HideAnimations();
    void Reset();

private:
    void FireHeartCount();

    Engine::Ref<OrderView> _orderView;
    std::vector<Engine::Ref<OrderHeart>> _activeHearts;
    std::vector<Engine::Ref<OrderHeart>> _deactivatedHearts;
};

}  // namespace Rerorod
