/*
 * Switches a booster's picture between a still image and a skeleton, depending on whether the
 * type's asset has an animation. SetupDefaultView chooses one of the two and starts a repeating
 * sequence that puts the skeleton back to idle. OnSelectView pauses that sequence and plays the
 * click animation, whose completion leads back to idle; a type without a skeleton gets a scale
 * punch instead.
 */
#include "game/screens/boosters/BoosterAnimationView.h"

#include "engine/motion/SkeletonData.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterAnimationView, "Rerorod.Behaviour.BoosterAnimationView") {
    type.base<BoosterView>();
    type.member("ClickAnimation", &BoosterAnimationView::ClickAnimation);
    type.member("IdleAnimation", &BoosterAnimationView::IdleAnimation);
    type.member("SkeletonGraphic", &BoosterAnimationView::SkeletonGraphic);
}

void BoosterAnimationView::SetupDefaultView(BoosterType type) {
    BoosterView::SetupDefaultView(type);
    const bool isAnimated = HasAnimation(type);
    SkeletonGraphic->Owner().SetActive(isAnimated);
    Image()->SetEnabled(!isAnimated);
    // A sequence left from an earlier animated type would go on calling GoToIdle on the hidden
    // skeleton.
    if (!isAnimated) return _flareSequence.Kill();
    SkeletonGraphic->SetupSkeletonData(GetAnimation(type));
    GoToIdle();
    RestartFlareSequence();
}

void BoosterAnimationView::SetupInactiveView(BoosterType type) {
    BoosterView::SetupInactiveView(type);
    Image()->SetEnabled(true);
    SkeletonGraphic->Hide();
}

void BoosterAnimationView::OnSelectView(BoosterType type) {
    SkeletonGraphic->Owner().SetActive(HasAnimation(type));
    if (!HasAnimation(type)) return RunTweenAnimation();
    SkeletonGraphic->SetupSkeletonData(GetAnimation(type));
    PauseFlareSequence();
    SkeletonGraphic->SetupAnimation(ClickAnimation);
    SetupTimeScale(ClickAnimationScale);
    // Subscribed after the click animation is set up; the handler clears _isClickPlaying and
    // returns to idle.
    SkeletonGraphic->OnCompleteAnimation.Subscribe(this,
                                                   {this, &BoosterAnimationView::OnClickAnimationComplete});
    _isClickPlaying = true;
}

void BoosterAnimationView::OnClickAnimationComplete() {
    _isClickPlaying = false;
    GoToIdle();
}

Engine::Asset<Engine::SkeletonData> BoosterAnimationView::GetAnimation(BoosterType type) const {
    const BoosterAsset* asset = GetAssetByType(type);
    // Both a missing asset and an asset without an animation give null, which HasAnimation takes
    // as "use the image".
    return asset ? asset->Animation : nullptr;
}

void BoosterAnimationView::SetupTimeScale(float timeScale) {
    SkeletonGraphic->SetupTimeScale(timeScale);
}

void BoosterAnimationView::SetupSkin(const std::string& skin) {
    if (!skin.empty()) SkeletonGraphic->SetupSkin(skin);
}

// The idle time scale is 0, so the skeleton holds the idle pose and does not play it.
void BoosterAnimationView::GoToIdle() {
    SkeletonGraphic->SetupAnimation(IdleAnimation);
    SetupTimeScale(IdleAnimationScale);
}

void BoosterAnimationView::RestartFlareSequence() {
    // A live sequence is started over, not doubled. A new one needs an active object, since
    // OnDisable is what kills it.
    if (_flareSequence.IsActive()) return _flareSequence.Restart();
    if (!Owner().IsActiveInHierarchy()) return;
    _flareSequence = TweenHelper::CreateSequence(this);
    _flareSequence.AppendInterval(FlareInterval).SetLoops(-1).AppendCallback([this] {
        // With the interval of 4 this runs after 4, 8, 12 seconds and so on; the flag keeps it
        // from cutting off a click animation.
        if (!_isClickPlaying) GoToIdle();
    });
}

void BoosterAnimationView::RunTweenAnimation() {
    ResetSequence();
    CreateSequence().Append(
        Engine::PunchScale(Owner(), {.Strength = {0.2f, 0.2f, 0.2f}, .Vibrato = 1, .Elasticity = 0}, 0.5));
}

}  // namespace Rerorod
