/*
 * Shows the portions left in a food provider through the animation that belongs to the present
 * amount. UpdateAppearance picks the list for the upgrade level, and food that comes or goes leads
 * to UpdatePortionAnim, which acts only when the amount has changed.
 */
#include "game/kitchen/views/providers/AnimationFoodProviderPortionsView.h"

#include <utility>

#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PortionsAnimsInfo, "Rerorod.Kitchen.Views.PortionsAnimsInfo") {
    type.member("PortionsAnimations", &PortionsAnimsInfo::PortionsAnimations);
}

DESCRIBE(AnimationFoodProviderPortionsView, "Rerorod.Kitchen.Views.AnimationFoodProviderPortionsView") {
    // AnimatedProviderViewBase is passed over here, so its two public members are listed below.
    type.base<FoodProviderView>();
    type.member("TargetAnimation", &AnimationFoodProviderPortionsView::TargetAnimation);
    type.member("StartPaused", &AnimationFoodProviderPortionsView::StartPaused);
    type.member("LevelAnimations", &AnimationFoodProviderPortionsView::LevelAnimations);
    type.member("LevelSkins", &AnimationFoodProviderPortionsView::LevelSkins);
}

void AnimationFoodProviderPortionsView::Setup(bool enable, FoodProvider& provider) {
    provider.OnFoodProvided.Subscribe(this, {this, &AnimationFoodProviderPortionsView::OnFoodProvided});
    provider.OnFoodReceived.Subscribe(this, {this, &AnimationFoodProviderPortionsView::OnFoodReceived});
    FindAnimation("AnimationFoodProviderPortionsView");
    FoodProviderView::Setup(enable, provider);
    if (TargetAnimation) TargetAnimation->SetupPause(true);
}

void AnimationFoodProviderPortionsView::UpdateAppearance() {
    _portionsAnims = AtLevel(LevelAnimations, UpgradeLevel()).PortionsAnimations;
    UpdatePortionAnim(true);
    UpdateSkin();
}

void AnimationFoodProviderPortionsView::UpdatePortionAnim(bool startPaused) {
    if (_portionsAnims.empty()) return;  // also of a view that was never enabled, and has no provider
    const auto amount = static_cast<int32_t>(Provider->FoodModels.size());
    // The amount starts at -1, so even an empty provider counts as a change the first time.
    if (amount == std::exchange(_portionsAmount, amount) || !TargetAnimation) return;
    // With three animations, 3 portions or more are full. The animation is then held without going
    // to its end, which would show a portion already taken.
    const bool isFull = amount >= std::ssize(_portionsAnims);
    TargetAnimation->SetupAnimation(AtLevel(_portionsAnims, amount));
    if (startPaused && !isFull) TargetAnimation->RewindToEndFrame();
    TargetAnimation->SetupPause(startPaused || isFull);
}

void AnimationFoodProviderPortionsView::OnFoodProvided(FoodProvider*) {
    // A hidden view doesn't note the amount, so its next update still sees the change.
    if (Owner().IsActiveInHierarchy()) UpdatePortionAnim(false);
}

}  // namespace Rerorod
