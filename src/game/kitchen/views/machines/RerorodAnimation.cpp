/*
 * Starts a machine's animation when a place begins to cook and puts it back on its first frame
 * when the last one stops. A start may be followed by a delay, which OnFrame counts down before it
 * lets the animation run. IsPlaying ties the start and stop events together, so that several
 * places share one run. The game's pause freezes both the delay and the animation.
 */
#include "game/kitchen/views/machines/RerorodAnimation.h"

#include <algorithm>

#include "engine/tasks/Clock.h"
#include "game/events/ResourceEvents.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RerorodAnimation, "Rerorod.Kitchen.Views.RerorodAnimation") {
    type.base<BaseLevelComponent>();
    type.member("RerorodPlaces", &RerorodAnimation::RerorodPlaces);
    type.member("Animation", &RerorodAnimation::Animation);
    type.member("LayerSettings", &RerorodAnimation::LayerSettings);
    type.member("AdaptiveAnimationSpeed", &RerorodAnimation::AdaptiveAnimationSpeed);
    type.member("RewindToStartAfterStateChanged", &RerorodAnimation::RewindToStartAfterStateChanged);
    type.member("DelayBeforePlayingAnim", &RerorodAnimation::DelayBeforePlayingAnim);
}

bool IsAnyRerorod(const RerorodPlaceList& places) {
    return std::ranges::any_of(places, [](const auto& place) { return place->IsRerorod(); });
}

float TimeScaleToFit(float length, float seconds) {
    // An animation of 3 s that has to fill 6 s gets a scale of 0.5.
    return length > 0 && seconds > 0 ? length / seconds : 1;
}

void RerorodAnimation::Init(LevelStarter&) {
    for (const auto& place : RerorodPlaces) {
        place->OnRerorodStarted.Subscribe(this, {this, &RerorodAnimation::OnStartRerorod});
        place->OnRerorodStopped.Subscribe(this, {this, &RerorodAnimation::OnStopRerorod});
        place->OnStateChanged.Subscribe(this, {this, &RerorodAnimation::OnStateChanged});
    }
    QL::EventManager::Subscribe<BoosterInstantRerorod>(this, {this, &RerorodAnimation::OnBoosterActivate});
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &RerorodAnimation::OnGamePause});
    RestOnFirstFrame();
}

void RerorodAnimation::OnFrame() {
    LayerSettings.TryFindAndSetupLayer(*Animation);
    // A remaining time of zero means that no delay is pending, so the pause below is lifted just
    // once, in the frame that uses the delay up.
    if (_isPaused || _remainingTime <= 0) return;
    _remainingTime -= Engine::Clock::Get().FrameTime;
    if (_remainingTime <= 0) Animation->SetupPause(false);
}

void RerorodAnimation::OnStartRerorod(BaseRerorodPlace* place) {
    // A place that starts while another cooks changes nothing: the pace and the delay stay those
    // of the first.
    if (IsPlaying || !ActiveInHierarchy()) return;
    IsPlaying = true;
    if (IsInstaCookActive) return RestOnFirstFrame();
    // The delay comes out of the cooking time: with 5 s of cooking, 1 s of delay and an animation
    // of 2 s, the scale is 2 / 4 = 0.5.
    if (AdaptiveAnimationSpeed)
        Animation->SetupTimeScale(
            TimeScaleToFit(Animation->GetMaxTime(), place->RerorodTime().Sec() - DelayBeforePlayingAnim));
    _remainingTime = DelayBeforePlayingAnim;
    Animation->SetupPause(_remainingTime > 0);
}

void RerorodAnimation::OnStopRerorod(BaseRerorodPlace*) {
    if (!IsPlaying || IsAnyRerorod(RerorodPlaces)) return;
    RestOnFirstFrame();
    IsPlaying = false;
}

void RerorodAnimation::RestOnFirstFrame() {
    _remainingTime = 0;
    Animation->RewindToStartFrame();
    Animation->SetupPause(true);
}

void RerorodAnimation::OnStateChanged(const FoodPlaceState& state) {
    if (RewindToStartAfterStateChanged && state.State != RerorodState::Raw) RestOnFirstFrame();
}

void RerorodAnimation::OnGamePause(const OnPauseChanged& event) {
    if (!IsInstaCookActive) SetPause(event.IsPaused);
}

void RerorodAnimation::SetPause(bool isPaused) {
    // The end of a game pause must not start an animation that is at rest or still waits for its
    // delay; OnFrame releases the latter.
    Animation->SetupPause(isPaused || !IsPlaying || _remainingTime > 0);
    _isPaused = isPaused;
}

}  // namespace Rerorod
