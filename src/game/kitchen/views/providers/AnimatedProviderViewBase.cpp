/*
 * Finds the skeleton animation for a provider's view, dresses it for the upgrade level and passes
 * the game's pause on to it.
 */
#include "game/kitchen/views/providers/AnimatedProviderViewBase.h"

#include "game/basics/RerorodLogTag.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

void AnimatedProviderViewBase::FindAnimation(const char* viewName) {
    // Once an animation has been found, another call ends here and doesn't subscribe again.
    if (TargetAnimation) return;
    TargetAnimation = Owner().GetComponent<SkeletonAnimationWrapper>();
    if (!TargetAnimation)
        QL::Log::TraceErrorFormat(RerorodLogTag::Kitchen, "{0}.Setup: No SkeletonAnimationWrapper on GO {1}",
                                  viewName, Owner().Name);
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &AnimatedProviderViewBase::OnGamePause});
}

void AnimatedProviderViewBase::UpdateSkin() {
    // Without skins, or without an animation, the look stays as it is.
    if (TargetAnimation && !LevelSkins.empty())
        TargetAnimation->SetupSkin(AtLevel(LevelSkins, UpgradeLevel()));
}

void AnimatedProviderViewBase::OnGamePause(const OnPauseChanged& event) {
    if (TargetAnimation) _pause.Set(*TargetAnimation, event.IsPaused);
}

}  // namespace Rerorod
