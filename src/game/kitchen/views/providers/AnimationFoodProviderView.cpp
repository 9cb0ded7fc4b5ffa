/*
 * Shows a food provider through an animation that plays when food is asked for. Setup finds the
 * animation, lets the base class set itself up and then pauses the animation, unless PlayOnStart
 * is set; an attempt to take food rewinds and releases it.
 */
#include "game/kitchen/views/providers/AnimationFoodProviderView.h"

#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationFoodProviderView, "Rerorod.Kitchen.Views.AnimationFoodProviderView") {
    type.base<FoodProviderView>();
    type.member("TargetAnimation", &AnimationFoodProviderView::TargetAnimation);
    type.member("LevelAnimations", &AnimationFoodProviderView::LevelAnimations);
    type.member("LevelSkins", &AnimationFoodProviderView::LevelSkins);
    type.member("PlayOnStart", &AnimationFoodProviderView::PlayOnStart);
}

void AnimationFoodProviderView::Setup(bool enable, FoodProvider& provider) {
    FindAnimation("AnimationFoodProviderView");
    FoodProviderView::Setup(enable, provider);
    if (TargetAnimation && !PlayOnStart) TargetAnimation->SetupPause(true);
}

void AnimationFoodProviderView::UpdateAppearance() {
    // Without level animations the one in place stays, but the skin is still updated.
    if (TargetAnimation && !LevelAnimations.empty())
        TargetAnimation->SetupAnimation(AtLevel(LevelAnimations, UpgradeLevel()));
    UpdateSkin();
}

void AnimationFoodProviderView::OnFoodProvideAttempted(FoodProvider* provider) {
    FoodProviderView::OnFoodProvideAttempted(provider);
    if (!Owner().IsActiveInHierarchy() || !TargetAnimation) return;
    // Rewinding first makes a request during playback start the animation over.
    TargetAnimation->RewindToStartFrame();
    TargetAnimation->SetupPause(false);
}

}  // namespace Rerorod
