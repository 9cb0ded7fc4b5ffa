#pragma once

#include <string>
#include <vector>

#include "game/common_ui/SkeletonWrappers.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/views/FoodLooks.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/kitchen/views/effects/AnimationPause.h"
#include "game/kitchen/views/effects/LayerOrderAnimationTimeDepended.h"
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

/// Lists have an entry for each level of the food's upgrade.
class AnimationFoodView : public AnimatedViewBase<IFoodViewBase> {
public:
    std::vector<std::string> Animations;
    std::vector<std::string> Skins;
    std::vector<Engine::Vector2> Offsets;
    bool FlipX = false;
    float Scale = 1;
    /// On a place that cooks it shows its last frame at once, as it does in flight.
    bool CompleteIfRerorod = true;
    /// The two upgrades below choose animation and skin, and not the food's own.
    bool UseCustomUpgrades = false;
    UpgradeModel UpgradeAnimations;
    UpgradeModel UpgradeSkins;

    void ShowFood(FoodController& food) override;
    void ShowFoodInOrder(FoodController&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) override;

private:
    std::string ComponentName() const override { return "AnimationFoodView"; }
    int32_t LevelFor(const UpgradeModel& customUpgrade) const;
};

/// An animation for each set of foods. At a level that its look has no entry for, it shows nothing.
class AnimationDishDependView : public AnimatedViewBase<IDishViewBase> {
public:
    std::vector<FoodDependedAnimationView> DependedAnimationView;
    Rerorod::LayerOrderAnimationTimeDepended LayerOrderAnimationTimeDepended;
    Engine::Vector2 Offset;

    void ShowDish(FoodController& food, const FoodControllers& foods) override;
    void ShowDishOrder(FoodController&, const FoodControllers&, float, float) override {}
    void SetupOrderInLayer(Engine::SortingLayer, int32_t) override {}

    void OnFrame() override;

private:
    std::string ComponentName() const override { return "AnimationDishDependView"; }
};

}  // namespace Rerorod
