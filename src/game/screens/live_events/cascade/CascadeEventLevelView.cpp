/*
 * Shows the level's event count and bounces the icon when it changes. Init decides once whether
 * the event is on; if not, the root stays hidden and no progress is listened for. Otherwise each
 * progress event carries the new total, which is shown as it is and not added up here.
 */
#include "game/screens/live_events/cascade/CascadeEventLevelView.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/motion/TransformTweens.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/live_events/EventItemIconView.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(CascadeEventLevelView, "Rerorod.Level.UI.CascadeEventLevelView") {
    type.base<BaseLevelComponent>();
    type.member("Root", &CascadeEventLevelView::Root);
    type.member("ProgressText", &CascadeEventLevelView::ProgressText);
    type.member("EventItemIconView", &CascadeEventLevelView::EventItemIconView);
    type.member("Particle", &CascadeEventLevelView::Particle);
    type.member("BounceCurve", &CascadeEventLevelView::BounceCurve);
    type.member("BounceStrength", &CascadeEventLevelView::BounceStrength);
}

void CascadeEventLevelView::Init(LevelStarter&) {
    const bool isActive = GameState::Instance().CascadeEventController->IsEventActive();
    // Taken at rest, so that bounces are measured from this size and cannot build on one another.
    _defaultScale = EventItemIconView->Owner().Transform.LocalScale;
    ProgressText->SetupText(0);
    Root->SetActive(isActive);
    if (!isActive) return;
    EventItemIconView->SetupEventItemSprite(true);
    QL::EventManager::Subscribe<CascadeEventLevelProgressChanged>(
        this, {this, &CascadeEventLevelView::OnProgressChanged});
}

void CascadeEventLevelView::OnProgressChanged(const CascadeEventLevelProgressChanged& change) {
    // Set before the bounce check, so the number is right even when the animation is skipped.
    ProgressText->SetupText(change.Progress);
    // Progress that arrives during a bounce shares it, where a restart would make the icon jump.
    if (_bounce.IsActive()) return;
    Particle->Play();
    _bounce = TweenHelper::CreateSequence(this);
    // The tween aims at the enlarged scale, and the curve brings it back within the same second.
    // Where the curve reaches 1, the default strength gives 1.25 times the resting size.
    _bounce.Append(
        Engine::ScaleTo(EventItemIconView->Owner(), _defaultScale * BounceStrength, 1).SetEase(BounceCurve));
}

}  // namespace Rerorod
