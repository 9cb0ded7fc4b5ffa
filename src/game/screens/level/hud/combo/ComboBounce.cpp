/*
 * Appends three scalings to a sequence that the caller owns, one after the other. ComboBlock uses
 * it for the words and ComboView for the flame, each with its own values.
 */
#include "game/screens/level/hud/combo/ComboBounce.h"

#include "engine/motion/Ease.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ComboBounce, "Rerorod.Kitchen.UI.ComboBounce") {
    type.member("BoundInFirst", &ComboBounce::BoundInFirst);
    type.member("BoundOutFirst", &ComboBounce::BoundOutFirst);
    type.member("BoundInSecond", &ComboBounce::BoundInSecond);
    type.member("BoundInFirstDuration", &ComboBounce::BoundInFirstDuration);
    type.member("BoundOutFirstDuration", &ComboBounce::BoundOutFirstDuration);
    type.member("BoundInSecondDuration", &ComboBounce::BoundInSecondDuration);
}

// The scales are absolute, so the object ends at BoundInSecond wherever it started. With the
// defaults it goes to 1.2, to 0.95 and to 1, in 3 * 0.16 = 0.48 seconds.
void ComboBounce::AppendTo(const Engine::Sequence& sequence, Engine::SceneObject& object) const {
    sequence
        .Append(Engine::ScaleTo(object, BoundInFirst, BoundInFirstDuration).SetEase(Engine::Ease::InOutCubic))
        .Append(
            Engine::ScaleTo(object, BoundOutFirst, BoundOutFirstDuration).SetEase(Engine::Ease::InOutCubic))
        .Append(
            Engine::ScaleTo(object, BoundInSecond, BoundInSecondDuration).SetEase(Engine::Ease::InOutCubic));
}

}  // namespace Rerorod
