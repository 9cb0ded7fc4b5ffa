/*
 * Turns pointer events into swipe events, measured in the object's local space. Init must run
 * first, as it stores the collider's bounds, to which each swipe position is then clamped. A press
 * resets the distance and sets both positions, drags add to the distance, and a release drops what
 * is left of it.
 */
#include "game/kitchen/places/SwipeListener.h"

#include <algorithm>

#include "engine/input/Collider.h"
#include "engine/ui/Canvas.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SwipeListener, "Rerorod.Kitchen.SwipeListener") {
    type.base<BaseLevelComponent>();
    type.member("SwipeCompleteDistance", &SwipeListener::SwipeCompleteDistance);
    type.member("SwipeListenerCollider", &SwipeListener::SwipeListenerCollider);
    type.member("OffsetMin", &SwipeListener::OffsetMin);
    type.member("OffsetMax", &SwipeListener::OffsetMax);
}

void SwipeListener::Init(LevelStarter&) {
    _localBounds = WorldToLocalBounds(SwipeListenerCollider->WorldBounds());
}

Engine::Vector2 SwipeListener::CurrentSwipeWorldPosition() const {
    return Owner().Transform.ToWorld(CurrentSwipePosition);
}

Engine::Vector2 SwipeListener::ScreenToLocalPosition(Engine::Vector2 screenPosition) const {
    return Owner().Transform.ToLocal(Engine::ScreenToWorld(Owner(), screenPosition));
}

Engine::Vector2 SwipeListener::ClampLocalToBounds(Engine::Vector2 position) const {
    const Engine::Vector2 min = _localBounds.Min() + OffsetMin;
    // With bounds from 0 to 10 and both offsets 6, min is 6 and max is 4, and each position
    // becomes 6.
    const Engine::Vector2 max = _localBounds.Max() - OffsetMax;
    // Offsets may leave less than no room, which std::clamp must not be given.
    return {std::max(min.X, std::min(position.X, max.X)), std::max(min.Y, std::min(position.Y, max.Y))};
}

Engine::Rect SwipeListener::WorldToLocalBounds(const Engine::Rect& bounds) const {
    const Engine::Vector2 a = Owner().Transform.ToLocal(bounds.Min());
    const Engine::Vector2 b = Owner().Transform.ToLocal(bounds.Max());
    // A turned or mirrored object may swap the corners, so the smaller coordinate is picked on
    // each axis and the size is kept positive.
    return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::abs(b.X - a.X), std::abs(b.Y - a.Y)};
}

void SwipeListener::OnPointerDown(const Engine::PointerEvent& event) {
    _swipeDistanceAccumulated = 0;
    StartSwipePosition = CurrentSwipePosition = ClampLocalToBounds(ScreenToLocalPosition(event.Position));
    OnSwipeStarted.Fire();
}

void SwipeListener::OnDrag(const Engine::PointerEvent& event) {
    const Engine::Vector2 last = CurrentSwipePosition;
    CurrentSwipePosition = ClampLocalToBounds(ScreenToLocalPosition(event.Position));
    // Measured after clamping, so a finger that moves straight out past the edge adds nothing.
    _swipeDistanceAccumulated += (CurrentSwipePosition - last).Length();
    OnSwipeProgressed.Fire();
    if (_swipeDistanceAccumulated < SwipeCompleteDistance) return;
    OnSwipeThresholdReached.Fire();
    // With a complete distance of 50, 40 gathered and a move of 30 make 70: one event, and 20
    // remain.
    _swipeDistanceAccumulated -= SwipeCompleteDistance;
}

void SwipeListener::OnPointerUp(const Engine::PointerEvent&) {
    _swipeDistanceAccumulated = 0;
    OnSwipeEnded.Fire();
}

}  // namespace Rerorod
