/*
 * Shows a single food as a skeleton animation. ShowFood picks the names by level, lets Play set up
 * the skeleton anew, and then applies flip, offset and scale. Once it has played, further calls
 * return at once until Hide is called.
 */
#include "game/kitchen/views/food/AnimationFoodView.h"

#include "game/kitchen/model/CurrentKitchen.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationFoodView, "Rerorod.Kitchen.Food.FoodView.AnimationFoodView") {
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

int32_t AnimationFoodView::LevelFor(const UpgradeModel& customUpgrade) const {
    return UseCustomUpgrades ? CurrentUpgradeLevel(customUpgrade.Name, -1) : CurUpgradeLevel();
}

void AnimationFoodView::ShowFood(FoodController& food) {
    if (WasShown()) return;
    Fc = &food;
    const std::string animation = AtLevel(Animations, LevelFor(UpgradeAnimations));
    if (animation.empty()) return;
    // An empty list of skins asks for the one named default. CompleteIfRerorod matters only on a
    // cooking place, as a flying food skips to the end without it.
    Play(animation, Skins.empty() ? "default" : AtLevel(Skins, LevelFor(UpgradeSkins)),
         food.IsFlyingFood || (CompleteIfRerorod && LiesOnRerorodPlace()));
    ViewComponent().SetupFlip(FlipX);
    Engine::Transform& picture = ViewComponent().Owner().Transform;
    // Offsets go by the food's own level, so with custom upgrades one show can draw on three
    // levels: one each for animation, skin and position.
    picture.SetLocalPosition(AtLevel(Offsets, CurUpgradeLevel()));
    picture.LocalScale = {Scale, Scale, 1};
}

void AnimationFoodView::SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) {
    // Play resets layer and order, so this has to follow a show. A startIndex of 20 and a
    // SortingOrder of 3 give 23.
    ViewComponent().SetupSortingLayer(layer, startIndex + SortingOrder);
}

}  // namespace Rerorod
