/*
 * Shows a food in a dish as a skeleton animation, chosen by the set of foods and the upgrade
 * level. ShowDish goes through its reasons to refuse first and reaches Play only with both names
 * found. From then on OnFrame keeps the sorting layer in step with the animation's time.
 */
#include "game/kitchen/views/food/AnimationDishDependView.h"

#include "engine/objects/Console.h"
#include "game/kitchen/views/UpgradeLevels.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationDishDependView, "Rerorod.Kitchen.Food.DishView.AnimationDishDependView") {
    type.base<Engine::Component>();
    type.member("DependedAnimationView", &AnimationDishDependView::DependedAnimationView);
    type.member("LayerOrderAnimationTimeDepended", &AnimationDishDependView::LayerOrderAnimationTimeDepended);
    type.member("Offset", &AnimationDishDependView::Offset);
    type.member("SkeletonDataAsset", &AnimationDishDependView::SkeletonDataAsset);
    type.member("SortingOrder", &AnimationDishDependView::SortingOrder);
    type.member("TimeScale", &AnimationDishDependView::TimeScale);
}

void AnimationDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    if (WasShown()) return;
    // A hidden view that has played before still counts as having a skeleton, and so drops a
    // flying food here.
    if (food.IsFlyingFood && HasSkeleton()) return Engine::Console::Log("Animation is not ended yet! return");
    const FoodDependedAnimationView* look = FindLook(DependedAnimationView, foods);
    if (!look) return;
    const std::string animation = NameAtExactLevel(look->Animations, CurUpgradeLevel());
    const std::string skin = NameAtExactLevel(look->Skins, CurUpgradeLevel());
    // Returning before Play leaves the view unmarked, so the next call tries again.
    if (animation.empty() || skin.empty()) return;
    // Neither in flight nor on a cooking place is the animation seen to run; elsewhere it plays
    // from its start.
    Play(animation, skin, food.IsFlyingFood || LiesOnRerorodPlace());
    ViewComponent().Owner().Transform.SetLocalPosition(Offset);
}

void AnimationDishDependView::OnFrame() {
    if (HasSkeleton()) LayerOrderAnimationTimeDepended.TryFindAndSetupLayer(ViewComponent());
}

}  // namespace Rerorod
