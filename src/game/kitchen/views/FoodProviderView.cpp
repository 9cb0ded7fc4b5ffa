/*
 * Connects a view to its provider. Setup stores the provider, has the derived class draw itself
 * through UpdateAppearance and then listens for requests for food; a used booster triggers the
 * same drawing again.
 */
#include "game/kitchen/views/FoodProviderView.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/places/FoodProvider.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodProviderView, "Rerorod.Kitchen.Views.FoodProviderView") {
    type.base<Engine::Component>();
    type.member("AnimationType", &FoodProviderView::AnimationType);
    type.member("ChildView", &FoodProviderView::ChildView);
}

void FoodProviderView::Setup(bool enable, FoodProvider& provider) {
    if (enable) {
        // Must be set before UpdateAppearance, because UpgradeLevel reads the level through it.
        Provider = &provider;
        UpdateAppearance();
        provider.OnFoodProvideAttempted.Subscribe(this, {this, &FoodProviderView::OnFoodProvideAttempted});
    }
    SetupChildView(enable, provider);
    // Comes after the child's set-up, which also runs for a disabled view. An enabled view is not
    // switched on here, so its object has to be active already to be seen.
    if (!enable) Owner().SetActive(false);
}

void FoodProviderView::SetupChildView(bool enable, FoodProvider& provider) {
    if (ChildView) ChildView->Setup(enable, provider);
}

void FoodProviderView::OnStart() {
    QL::EventManager::Subscribe<BoosterActivated>(this, {this, &FoodProviderView::OnBoosterActivated});
}

void FoodProviderView::OnDestroy() {
    TweenHelper::ResetSequence(Sequence);
}

void FoodProviderView::OnFoodProvideAttempted(FoodProvider*) {
    if (AnimationType == ProviderAnimationType::Punch)
        AnimationKitchenUtils::PlayShakeAnim(Sequence, Owner());
}

int32_t FoodProviderView::UpgradeLevel() const {
    return Provider->UpgradeLevel();
}

void FoodProviderView::OnBoosterActivated(const BoosterActivated&) {
    // A view that was never enabled has no provider but still gets this event.
    if (Provider) UpdateAppearance();
}

}  // namespace Rerorod
