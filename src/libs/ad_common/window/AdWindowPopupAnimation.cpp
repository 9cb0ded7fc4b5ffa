/*
 * Slides the popup by moving its anchored position a little each frame. Show and Hide both start
 * through Begin, OnFrame runs the timer down, and Place turns progress into a position.
 */
#include "libs/ad_common/window/AdWindowPopupAnimation.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"

namespace Quenlor {

DESCRIBE(AdWindowPopupAnimation, "Quenlor.AdCommon.UI.AdWindowPopupAnimation") {
    type.base<Engine::Component>();
}

DESCRIBE(DefaultPopupAnimation, "Quenlor.AdCommon.UI.DefaultPopupAnimation") {
    type.base<AdWindowPopupAnimation>();
    type.member("MoveTime", &DefaultPopupAnimation::MoveTime);
    type.member("Offset", &DefaultPopupAnimation::Offset);
}

void DefaultPopupAnimation::Init() {
    // Only the first call takes the position; a later one could find the popup in the middle of a
    // move.
    if (!_initPos) _initPos = Owner().Transform.AnchoredPosition;
}

void DefaultPopupAnimation::Hide(std::function<void()> onAfterHideCallback) {
    _onAfterHideCallback = std::move(onAfterHideCallback);
    Begin(State::Hide);
}

void DefaultPopupAnimation::Begin(State state) {
    Init();
    _state = state;
    _timer = MoveTime;
    Place(0);
}

void DefaultPopupAnimation::OnFrame() {
    if (_state == State::None) return;
    _timer -= Engine::Clock::Get().RealFrameTime;
    // With 0.1 of 0.25 seconds left, progress is 0.6. A MoveTime of 0 goes straight to 1 without a
    // division.
    Place(_timer > 0 ? 1 - _timer / MoveTime : 1);
    // The state is cleared before the callback, which may therefore start a new move. Place has to
    // run earlier, as it reads the state.
    if (_timer <= 0 && std::exchange(_state, State::None) == State::Hide && _onAfterHideCallback)
        _onAfterHideCallback();
}

void DefaultPopupAnimation::Place(float progress) {
    // With an Offset of 3000 and progress 0.6, Show is 1200 below its place and Hide 1800.
    const float below = Offset * (_state == State::Show ? 1 - progress : progress);
    Owner().Transform.AnchoredPosition = *_initPos - Engine::Vector2{0, below};
}

}  // namespace Quenlor
