/*
 * Plays skeleton animations for foods, alone or as part of a dish. ShowFood and ShowDish choose an
 * animation and a skin by upgrade level and hand them to Play in the base class, which sets up the
 * skeleton and marks the view as shown. While that mark stands, further shows play nothing; Hide
 * clears it. The dish view also updates its sorting layer as the animation runs.
 */
#include "game/kitchen/views/food/AnimatedViews.h"

#include "engine/objects/Console.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/views/UpgradeLevels.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationFoodView, "Rerorod.Kitchen.Food.FoodView.AnimationFoodView")
{
    type.base<Engine::Component>();
    type.member("SkeletonDataAsset", &AnimationFoodView::SkeletonDataAsset);
    type.member("Animations", &AnimationFoodView::Animations);
    type.member("Skins", &AnimationFoodView::Skins);
    type.member("Offsets", &AnimationFoodView::Offsets);
    type.member("FlipX", &AnimationFoodView::FlipX);
    type.member("SortingOrder", &AnimationFoodView::SortingOrder);
    type.member("TimeScale", &AnimationFoodView::TimeScale);
    type.member("Scale", &AnimationFoodView::Scale);
    type.member("CompleteIfRerorod", &AnimationFoodView::CompleteIfRerorod);
    type.member("UseCustomUpgrades", &AnimationFoodView::UseCustomUpgrades);
    type.member("UpgradeAnimations", &AnimationFoodView::UpgradeAnimations);
    type.member("UpgradeSkins", &AnimationFoodView::UpgradeSkins);
}

DESCRIBE(AnimationDishDependView, "Rerorod.Kitchen.Food.DishView.AnimationDishDependView")
{
    type.base<Engine::Component>();
    type.member("DependedAnimationView", &AnimationDishDependView::DependedAnimationView);
    type.member("LayerOrderAnimationTimeDepended", &AnimationDishDependView::LayerOrderAnimationTimeDepended);
    type.member("Offset", &AnimationDishDependView::Offset);
    type.member("SkeletonDataAsset", &AnimationDishDependView::SkeletonDataAsset);
    type.member("SortingOrder", &AnimationDishDependView::SortingOrder);
    type.member("TimeScale", &AnimationDishDependView::TimeScale);
}

// The answer depends on where the view hangs at the time of the call, so a food has to be attached
// to its place before it is shown.
static bool LiesOnRerorodPlace(const Engine::Component& view) {
    return static_cast<bool>(view.Owner().GetComponentInParent<BaseRerorodPlace>());
}

int32_t AnimationFoodView::LevelFor(const UpgradeModel& customUpgrade) const {
    return UseCustomUpgrades ? CurrentUpgradeLevel(customUpgrade.Name, -1) : CurUpgradeLevel();
}

void AnimationFoodView::ShowFood(FoodController& food) {
    if (WasShown()) return;
    Fc = &food;
    const std::string animation = AtLevel(Animations, LevelFor(UpgradeAnimations));
    // Play is what marks the view as shown, so after this return a later call tries again.
    if (animation.empty()) return;
    // In flight the last frame comes at once in either case, on a cooking place only with
    // CompleteIfRerorod.
    Play(animation, Skins.empty() ? "default" : AtLevel(Skins, LevelFor(UpgradeSkins)),
         food.IsFlyingFood || (CompleteIfRerorod && LiesOnRerorodPlace(*this)));
    ViewComponent().SetupFlip(FlipX);
    Engine::Transform& picture = ViewComponent().Owner().Transform;
    // The food's own level counts here, even when UseCustomUpgrades picks animation and skin by
    // other upgrades.
    picture.SetLocalPosition(AtLevel(Offsets, CurUpgradeLevel()));
    picture.LocalScale = {Scale, Scale, 1};
}

void AnimationFoodView::SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) {
    // Replaces the layer that Play has set, and the next Play sets it back, so this has to follow
    // a show. A startIndex of 10 and a SortingOrder of 2 give 12.
    ViewComponent().SetupSortingLayer(layer, startIndex + SortingOrder);
}

void AnimationDishDependView::ShowDish(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    if (WasShown()) return;
    // Hide clears the shown mark but not HasSkeleton, so a view that has played once turns flying
    // foods away even when hidden.
    if (food.IsFlyingFood && HasSkeleton()) return Engine::Console::Log("Animation is not ended yet! return");
    const FoodDependedAnimationView* look = FindLook(DependedAnimationView, foods);
    if (!look) return;
    // Both names must exist for this very level; there is no fallback to a default skin as in
    // ShowFood.
    const std::string animation = NameAtExactLevel(look->Animations, CurUpgradeLevel());
    const std::string skin = NameAtExactLevel(look->Skins, CurUpgradeLevel());
    if (animation.empty() || skin.empty()) return;
    Play(animation, skin, food.IsFlyingFood || LiesOnRerorodPlace(*this));
    ViewComponent().Owner().Transform.SetLocalPosition(Offset);
}

void AnimationDishDependView::OnFrame() {
    // HasSkeleton stays true after Hide, so the layer is still followed on a hidden view.
    if (HasSkeleton()) LayerOrderAnimationTimeDepended.TryFindAndSetupLayer(ViewComponent());
}

}  // namespace Rerorod
