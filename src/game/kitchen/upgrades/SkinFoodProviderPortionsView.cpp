/*
 * Keeps a skeleton in step with a food provider. Setup subscribes to the provider, after which
 * food given out or received picks a new skin, and a tap plays an animation. The skin follows the
 * number of portions but the animation follows the upgrade's level, so the two lists are indexed
 * by different numbers.
 */
#include "game/kitchen/upgrades/SkinFoodProviderPortionsView.h"

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SkinFoodProviderPortionsView, "Rerorod.Kitchen.Upgrades.SkinFoodProviderPortionsView") {
    type.base<FoodProviderView>();
    type.member("Upgrade", &SkinFoodProviderPortionsView::Upgrade);
    type.member("AnimationWrapper", &SkinFoodProviderPortionsView::AnimationWrapper);
    type.member("EmptySkinName", &SkinFoodProviderPortionsView::EmptySkinName);
    type.member("LevelSkins", &SkinFoodProviderPortionsView::LevelSkins);
    type.member("LevelAnimations", &SkinFoodProviderPortionsView::LevelAnimations);
}

void SkinFoodProviderPortionsView::Setup(bool enable, FoodProvider& provider) {
    // An inactive object skips the base Setup as well, and so hears nothing from the provider.
    if (!Owner().IsActive()) return;
    AnimationWrapper->SetupSkin(EmptySkinName);
    provider.OnFoodProvided.Subscribe(this, {this, &SkinFoodProviderPortionsView::UpdatePortions});
    provider.OnFoodReceived.Subscribe(this, {this, &SkinFoodProviderPortionsView::UpdatePortions});
    provider.OnTap.Subscribe(this, {this, &SkinFoodProviderPortionsView::OnTap});
    FoodProviderView::Setup(enable, provider);
}

void SkinFoodProviderPortionsView::UpdatePortions(FoodProvider* provider) {
    const auto portions = static_cast<int32_t>(provider->FoodModels.size());
    // One portion takes entry 0 and three take entry 2. Zero is handled apart, as it would give
    // the index -1.
    AnimationWrapper->SetupSkin(portions == 0 ? EmptySkinName : AtLevel(LevelSkins, portions - 1));
}

void SkinFoodProviderPortionsView::OnTap(FoodProvider* provider) {
    // A tap on an empty provider plays nothing.
    if (!provider->FoodModels.empty())
        AnimationWrapper->PlayAnimation(AtLevel(LevelAnimations, CurrentUpgradeLevel(Upgrade.Name)));
}

}  // namespace Rerorod
