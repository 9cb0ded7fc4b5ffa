/*
 * Holds a cup's filling animation still until its share of the pour comes, then lets it run to the
 * end. Init has to come first, because Play, SetTimescale and OnFrame rest on the delay and scale
 * it works out. Play starts the countdown and OnFrame runs it down.
 */
#include "game/kitchen/views/pouring/ComplexDrinkCupAnimation.h"

#include "engine/tasks/Clock.h"
#include "game/kitchen/views/machines/RerorodAnimation.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ComplexDrinkCupAnimation, "Rerorod.Kitchen.Views.ComplexDrinkCupAnimation") {
    type.base<Engine::Component>();
    type.member("Animation", &ComplexDrinkCupAnimation::Animation);
}

void ComplexDrinkCupAnimation::Init(Engine::Vector2 startEndAnimTime, float expectedTime) {
    const auto [start, end] = startEndAnimTime;
    // Shares of 0.2 and 0.8 in a pour of 0.5 seconds give a delay of 0.1 and a filling of 0.3.
    _delayBeforePouring = start * expectedTime;
    _localTimescale = TimeScaleToFit(Animation->GetMaxTime(), (end - start) * expectedTime);
    Animation->SetupPause(true);
    Animation->OnCompleteAnimation.Subscribe(this, {this, &ComplexDrinkCupAnimation::OnFilled});
}

void ComplexDrinkCupAnimation::SetTimescale(float timescale) {
    _timeScaleMultiplier = timescale;
    Animation->Animation()->Skeleton().TimeScale = _localTimescale * timescale;
}

void ComplexDrinkCupAnimation::Play() {
    _timeLeft = _delayBeforePouring;
    if (_timeLeft <= 0) StartFilling();
}

void ComplexDrinkCupAnimation::StartFilling() {
    Animation->SetupPause(false);
    _isPlaying = true;
}

void ComplexDrinkCupAnimation::Reset() {
    _timeLeft = 0;
    _isPlaying = false;
    Animation->RewindToStartFrame();
    Animation->SetupPause(true);
}

void ComplexDrinkCupAnimation::SetPause(bool isPaused) {
    // A cup that still waits or is already full stays still when the pause ends.
    Animation->SetupPause(isPaused || !_isPlaying);
    _isPaused = isPaused;
}

void ComplexDrinkCupAnimation::OnFrame() {
    if (_isPaused || _timeLeft <= 0) return;
    // The delay is in seconds at scale 1, so at scale 2 a delay of 0.1 passes in 0.05.
    _timeLeft -= Engine::Clock::Get().FrameTime * _timeScaleMultiplier;
    if (_timeLeft <= 0) StartFilling();
}

}  // namespace Rerorod
