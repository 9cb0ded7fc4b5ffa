/*
 * Keeps a camera position that drags, inertia and scroll events change, and writes it to the
 * camera's transform. Drags alter only the stored position; OnLateFrame then measures a speed from
 * the movement, or lets an earlier speed run out, and places the camera. Scroll events jump or
 * start a tween, and both go through SetInstantPosition, which clears the speed. Clamping reads
 * Camera and Content, so both must be set by then.
 */
#include "game/common_ui/camera/CameraScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/tasks/Clock.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/camera/CamData.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

using Engine::Vector2;

DESCRIBE(CameraScroll, "Rerorod.Utils.CamUtils.CameraScroll") {
    type.base<Engine::Component>();
    type.member("Camera", &CameraScroll::Camera);
    type.member("Content", &CameraScroll::Content);
    type.member("InitialPosition", &CameraScroll::InitialPosition);
    type.member("TargetingOffset", &CameraScroll::TargetingOffset);
    type.member("AllowMoving", &CameraScroll::AllowMoving);
    type.member("AllowYMoving", &CameraScroll::AllowYMoving);
    type.member("Inertia", &CameraScroll::Inertia);
    type.member("DecelerationRate", &CameraScroll::DecelerationRate);
    type.member("ScrollSensitivity", &CameraScroll::ScrollSensitivity);
}

void CameraScroll::OnCreate() {
    if (!Camera) Camera = Engine::Camera::Main();
    // InitialPosition is taken as it stands, without clamping. Both positions start equal, so the
    // first frame measures no movement.
    _position = _lastPosition = InitialPosition;
    PlaceCamera();
}

void CameraScroll::OnEnable() {
    _instance = this;
    QL::EventManager::Subscribe<ScrollMoveTo>(this, {this, &CameraScroll::MoveTo});
    QL::EventManager::Subscribe<ScrollStop>(this, {this, &CameraScroll::StopMoving});
}

void CameraScroll::OnDisable() {
    QL::EventManager::Unsubscribe<ScrollMoveTo>({this, &CameraScroll::MoveTo});
    QL::EventManager::Unsubscribe<ScrollStop>({this, &CameraScroll::StopMoving});
    TweenHelper::ResetSequence(_move, Camera && Content);  // they may go with the scene
    if (_instance == this) _instance = nullptr;
    _isDragging = false;
}

void CameraScroll::PlaceCamera() {
    Engine::Transform& transform = Camera->Owner().Transform;
    transform.SetPosition({_position, transform.GetPosition().Z});
}

/// Content that is smaller than the screen stands in the middle.
static float ClampOrCenter(float value, float min, float max) {
    // The test also keeps std::clamp from getting a min above max, which is undefined. A range of
    // 0 to -4 gives -2.
    return min < max ? std::clamp(value, min, max) : (min + max) / 2;
}

std::pair<float, float> CameraScroll::RangeX() const {
    const CamData view(*Camera);
    // A screen that shows more than the reference must stay away from the edges by half of it.
    const float margin = view.CameraAdditionalWidth / 2;
    // With a default width of 16, 2 units extra and content 40 wide, the range is 1 to 23.
    return {margin, Content->Transform.GetSize().X - view.CameraViewDefaultWidth - margin};
}

Vector2 CameraScroll::ClampPosition(Vector2 position) const {
    const auto [left, right] = RangeX();
    const float top = Content->Transform.GetSize().Y - Camera->WorldRect().Height;
    return {ClampOrCenter(position.X, left, right),
            AllowYMoving ? ClampOrCenter(position.Y, 0, top) : _position.Y};
}

float CameraScroll::GetNormalizedPosition() const {
    const float right = RangeX().second;
    return right > 0 ? _position.X / right : 0;
}

void CameraScroll::SetNormalizedPosition(float x) {
    SetInstantPosition({RangeX().second * x, _position.Y});
}

void CameraScroll::ForceNormalizedPosition(float x) {
    const bool wasAllowed = std::exchange(IsAllowed, true);
    SetNormalizedPosition(x);
    IsAllowed = wasAllowed;
}

void CameraScroll::SetInstantPosition(Vector2 position) {
    // While held, the position stays but the speed is still cleared. Equal positions keep a jump
    // from being measured as speed later.
    if (IsAllowed) _position = ClampPosition(position);
    _lastPosition = _position;
    _velocity = {};
    PlaceCamera();
}

void CameraScroll::OnDrag(const Engine::PointerEvent& event) {
    // Subtracting makes the world follow the finger: 10 pixels to the right at 1.5 move the camera
    // 15 units left.
    if (AllowMoving && IsAllowed) _position = ClampPosition(_position - event.Delta * ScrollSensitivity);
}

void CameraScroll::OnLateFrame() {
    // A hold ends here, so whoever needs it longer must clear the flag again each frame.
    IsAllowed = true;
    const float seconds = Engine::Clock::Get().FrameTime;
    if (!_isDragging && Inertia) {
        // The power makes the slowdown independent of the frame rate: at 0.001, half a second
        // leaves about 3% of the speed.
        _velocity *= std::pow(DecelerationRate, seconds);
        if (_velocity.SquareLength() < 1) _velocity = {};
        _position = ClampPosition(_position + _velocity * seconds);
    } else if (seconds > 0) {
        // Smoothed: the last moment of a drag alone says little about its speed.
        const Vector2 speed = (_position - _lastPosition) / seconds;
        // At 60 frames a second the new speed weighs a sixth; from 0.1 seconds on it replaces the
        // old one.
        _velocity = Engine::Lerp(_velocity, speed, std::min(10 * seconds, 1.f));
    }
    _lastPosition = _position;
    PlaceCamera();
}

void CameraScroll::MoveTo(const ScrollMoveTo& event) {
    const Vector2 target = Vector2{event.X, event.Y} - TargetingOffset;
    // The old tween ends first, or two of them would write the position.
    TweenHelper::ResetSequence(_move);
    if (event.Force) return SetInstantPosition(target);
    _move = Engine::TweenTo(*this, &CameraScroll::Position, &CameraScroll::SetInstantPosition, target, 0.75);
}

void CameraScroll::StopMoving(const ScrollStop&) {
    TweenHelper::ResetSequence(_move);
}

}  // namespace Rerorod
