#pragma once

#include <string>

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/effects/AnimationPause.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

/// A view that plays an animation once and rests on its last frame. It ignores further shows until it was
/// hidden, and stands still while the game is paused. It draws nothing in orders.
template <class Interface>
class AnimatedViewBase
    : public CommonViewBase<SkeletonAnimationWrapper, Engine::SkeletonRenderer, Interface> {
public:
    Engine::Asset<Engine::SkeletonData> SkeletonDataAsset;
    int32_t SortingOrder = 0;
    float TimeScale = 1;

    void Hide() override {
        AnimatedViewBase::CommonViewBase::Hide();
        _wasShown = false;
    }

    void OnEnable() override {
        QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &AnimatedViewBase::OnGamePause});
    }
    void OnDisable() override {
        QL::EventManager::Unsubscribe<OnPauseChanged>({this, &AnimatedViewBase::OnGamePause});
    }

protected:
    bool WasShown() const { return _wasShown; }
    bool HasSkeleton() const { return _hasSkeleton; }
    bool LiesOnRerorodPlace() const {
        return static_cast<bool>(this->Owner().template GetComponentInParent<BaseRerorodPlace>());
    }

    /// With a new skeleton, so that nothing of the last show is mixed in.
    void Play(const std::string& name, const std::string& skin, bool skipsToEnd) {
        SkeletonAnimationWrapper& animation = this->ViewComponent();
        animation.Animation()->Data = SkeletonDataAsset;
        animation.Initialize(true);
        animation.SetupSortingLayer(FoodSortingLayer, SortingOrder);
        animation.SetupTimeScale(TimeScale);
        animation.SetupSkin(skin);
        animation.SetupAnimation(name);
        if (skipsToEnd) animation.RewindToEndFrame();
        animation.Show();
        _hasSkeleton = _wasShown = true;
    }

private:
    void OnGamePause(const OnPauseChanged& event) {
        if (_wasShown) _pause.Set(this->ViewComponent(), event.IsPaused);
    }

    AnimationPause _pause;
    bool _hasSkeleton = false;
    bool _wasShown = false;
};

}  // namespace Rerorod
