/*
 * Drives the effects shown over kitchen places. The knight effect waits hidden with its animations
 * held still; Play starts both parts together, and the completion event of each leads back to
 * hiding that part alone. The shield hands appearing and disappearing on to an in-out effect,
 * which PostInit has to set up first.
 */
#include "game/kitchen/places/effects/PlaceEffects.h"

#include "game/common_ui/InOutAnimationEffect.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KitchenKnightEffect, "Rerorod.Kitchen.Place.KitchenKnightEffect") {
    type.base<Engine::Component>();
    type.member("Stars", &KitchenKnightEffect::Stars);
    type.member("Glow", &KitchenKnightEffect::Glow);
    type.member("Animation", &KitchenKnightEffect::Animation);
}

DESCRIBE(KitchenKnightFoodPatch, "Rerorod.Kitchen.Place.KitchenKnightFoodPatch") {
    type.base<Engine::Component>();
}

DESCRIBE(LevelKnightPatch, "Rerorod.Kitchen.Place.LevelKnightPatch") {
    type.base<BaseLevelComponent>();
}

DESCRIBE(NonStickShieldEffect, "Rerorod.Kitchen.Place.NonStickShieldEffect") {
    type.base<BaseLevelComponent>();
    type.member("Effect", &NonStickShieldEffect::Effect);
}

void KitchenKnightEffect::OnCreate() {
    for (const auto& part : {Stars, Glow}) {
        // At time scale 0 neither part advances until Play sets the scale to 1.
        part->SetupTimeScale(0);
        part->Hide();
    }
    Stars->OnCompleteAnimation.Subscribe(this, {this, &KitchenKnightEffect::HideStars});
    Glow->OnCompleteAnimation.Subscribe(this, {this, &KitchenKnightEffect::HideGlow});
}

void KitchenKnightEffect::Play() {
    // Both skeletons are asked for the same animation name, so each must have it. A part has to be
    // shown again here, because OnCreate or its last completion left it hidden.
    for (const auto& part : {Stars, Glow}) {
        part->Show();
        part->SetupTimeScale(1);
        part->PlayAnimation(Animation);
    }
}

void KitchenKnightEffect::HideStars() {
    Stars->Hide();
}

void KitchenKnightEffect::HideGlow() {
    Glow->Hide();
}

void NonStickShieldEffect::PostInit(LevelStarter&) {
    Effect->Owner().SetActive(false);
    Effect->Init();
}

void NonStickShieldEffect::Appear() {
    Effect->PlayAppearAnimation();
}

void NonStickShieldEffect::Disappear() {
    Effect->PlayDisappearAnimation();
}

}  // namespace Rerorod
