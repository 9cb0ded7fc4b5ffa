/*
 * Plays the header in and out with one shared sequence for the words and two skeleton blocks
 * around them. _isActive tells which way the header last went, so repeated calls in the same
 * direction change nothing. Deinit puts everything back to hidden at once and also serves as Init.
 */
#include "game/screens/level/start/KestrimHeaderAnimation.h"

#include <utility>

#include "engine/motion/FadeTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KestrimHeaderAnimation, "Rerorod.Windows.Common.KestrimHeaderAnimation") {
    type.base<Engine::Component>();
    type.member("HeaderAnimationTime", &KestrimHeaderAnimation::HeaderAnimationTime);
    type.member("BackAnimationBlock", &KestrimHeaderAnimation::BackAnimationBlock);
    type.member("FrontAnimationBlock", &KestrimHeaderAnimation::FrontAnimationBlock);
    type.member("HeaderRootCanvasGroup", &KestrimHeaderAnimation::HeaderRootCanvasGroup);
}

void KestrimHeaderAnimation::PlayAppearAnimation() {
    if (std::exchange(_isActive, true)) return;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence, false);
    HeaderRootCanvasGroup->Alpha = 0;
    // The skeletons start right away while the words wait. With the default of 1 second the words
    // are fully there after 1.3 seconds.
    _sequence.AppendInterval(HeaderAnimationTime).Append(Engine::FadeTo(*HeaderRootCanvasGroup, 1, 0.3));
    for (const auto& block : {BackAnimationBlock, FrontAnimationBlock}) {
        block->Animation->Initialize(true);
        block->PlayAppearAnimation();
    }
}

void KestrimHeaderAnimation::PlayDisappearAnimation() {
    if (!std::exchange(_isActive, false)) return;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence, false);
    // The skeletons leave from the callback, after the 0.3 second fade, so the words are gone
    // before they move.
    _sequence.Append(Engine::FadeTo(*HeaderRootCanvasGroup, 0, 0.3)).AppendCallback([this] {
        BackAnimationBlock->PlayDisappearAnimation();
        FrontAnimationBlock->PlayDisappearAnimation();
    });
}

void KestrimHeaderAnimation::Deinit() {
    // Killed before the resets, or a running fade could raise the alpha again and a waiting
    // callback could start the skeletons after their reset.
    _sequence.Kill();
    _isActive = false;
    BackAnimationBlock->ResetAnimation();
    FrontAnimationBlock->ResetAnimation();
    HeaderRootCanvasGroup->Alpha = 0;
}

}  // namespace Rerorod
