/*
 * Pops an object up by scaling it past its full size and back while its canvas group fades in.
 */
#include "game/screens/level/effects/ItemAppearAnimationProvider.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ItemAppearAnimationProvider, "Rerorod.Windows.Kitchen.ItemAppearAnimationProvider") {
    type.base<Engine::Component>();
    type.member("CanvasGroup", &ItemAppearAnimationProvider::CanvasGroup);
}

void ItemAppearAnimationProvider::Deinit() {
    Owner().SetActive(false);
    Owner().Transform.LocalScale = {0.2f, 0.2f, 0.2f};
    CanvasGroup->Alpha = 0;
}

// Deinit first brings scale and alpha back to their start, so the effect can be replayed, but it
// also switches the object off, hence the SetActive after it. The whole takes 0.2 + 0.2 + 0.1 =
// 0.5 seconds.
Engine::Promise<bool> ItemAppearAnimationProvider::AppearAsync() {
    Deinit();
    Owner().SetActive(true);
    return TweenHelper::CreateSequence(this)
        .Append(ScaleTo(Owner(), 1.2f, 0.2))
        .Join(FadeTo(*CanvasGroup, 1, 0.2))
        .Append(ScaleTo(Owner(), 0.96f, 0.2))
        .Append(ScaleTo(Owner(), 1, 0.1))
        .Completion();
}

}  // namespace Rerorod
