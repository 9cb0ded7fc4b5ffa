/*
 * Supplies the rest state and the building blocks that the bonus messages share. A derived message
 * resets its own text lines and then calls the base ResetView, which also switches the whole
 * object off. Its play method must therefore switch the object on again before it runs the
 * sequences made here.
 */
#include "game/screens/level/effects/BaseBonusMessage.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseBonusMessage, "Rerorod.Windows.Kitchen.BaseBonusMessage") {
    type.base<Engine::Component>();
    type.member("BackgroundImage", &BaseBonusMessage::BackgroundImage);
    type.member("TextBackgroundGlowAnimation", &BaseBonusMessage::TextBackgroundGlowAnimation);
    type.member("TextRoot", &BaseBonusMessage::TextRoot);
    type.member("AppearSound", &BaseBonusMessage::AppearSound);
}

void BaseBonusMessage::ResetView() {
    BackgroundImage->Color = {0, 0, 0, 0};
    TextRoot->Transform.LocalScale = {0.2f, 0.2f, 0.2f};
    TextBackgroundGlowAnimation->ResetAnimation();
    Owner().SetActive(false);
}

// Only the alpha is zero, the colour stays white, so a later fade needs to move nothing but the
// alpha.
void BaseBonusMessage::ResetTextLine(Engine::Text& text) {
    text.Owner().Transform.LocalScale = {0.2f, 0.2f, 0.2f};
    text.Value.clear();
    text.Color = {1, 1, 1, 0};
}

// Lasts holdSeconds plus 0.4 for the two fades: a hold of 0.6 makes one second.
Engine::Sequence BaseBonusMessage::PlayBlackoutAnimation(double holdSeconds) {
    return TweenHelper::CreateSequence(this)
        .Append(FadeTo(*BackgroundImage, 0.6f, 0.2))
        .AppendInterval(holdSeconds)
        .Append(FadeTo(*BackgroundImage, 0, 0.2));
}

// The fade is joined to the scaling, so both end together after the given seconds.
Engine::Sequence BaseBonusMessage::ScaleAndFade(Engine::Text& text, float endScale, float endAlpha,
                                                double seconds) {
    return TweenHelper::CreateSequence(this)
        .Append(ScaleTo(text.Owner(), endScale, seconds))
        .Join(FadeTo(text, endAlpha, seconds));
}

}  // namespace Rerorod
