/*
 * Adds a bounce with a spark effect to the level target's picture. SetupSprite remembers the
 * object's scale and PlayBounceAnim scales relative to it, so a sprite has to be set before the
 * first bounce.
 */
#include "game/common_ui/assets/LevelTargetAnimatedView.h"

#include "engine/graphics/Sprite.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelTargetAnimatedView, "Rerorod.Behaviour.LevelTargetAnimatedView") {
    type.base<LevelTargetView>();
    type.member("BounceCurve", &LevelTargetAnimatedView::BounceCurve);
    type.member("BounceStrength", &LevelTargetAnimatedView::BounceStrength);
    type.member("SparkEffectAnimation", &LevelTargetAnimatedView::SparkEffectAnimation);
    type.member("SparkEffectAnimationName", &LevelTargetAnimatedView::SparkEffectAnimationName);
}

void LevelTargetAnimatedView::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, bool setNative) {
    LevelTargetView::SetupSprite(sprite, setNative);
    // Taken once, while the field still has its default value. Setting another sprite in the
    // middle of a bounce therefore cannot record an enlarged scale as the resting one.
    if (_defaultScale == Engine::Vector3{}) _defaultScale = Owner().Transform.LocalScale;
}

void LevelTargetAnimatedView::PlayBounceAnim() {
    ResetSequence();
    // The target is counted from the stored scale, not the current one, so repeated bounces do not
    // add up: 1 goes to 1.25 each time at the default strength. The callback captures this, so the
    // view must outlive the sequence.
    CreateSequence()
        .Append(Engine::ScaleTo(Owner(), _defaultScale * BounceStrength, 0.5).SetEase(BounceCurve))
        .JoinCallback([this] { SparkEffectAnimation->PlayAnimation(SparkEffectAnimationName); });
}

}  // namespace Rerorod
