#include "engine/ui/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/tasks/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

/// Less than this is a rounding, and would be pushed back and forth for ever.
static constexpr float Tiny = 0.01f;

DESCRIBE(ScrollView, "Engine.ScrollView") {
    type.base<Component>();
    type.member("Content", &ScrollView::Content);
    type.member("Viewport", &ScrollView::Viewport);
    type.member("Horizontal", &ScrollView::Horizontal);
    type.member("Vertical", &ScrollView::Vertical);
    type.member("Inertia", &ScrollView::Inertia);
    type.member("DecelerationRate", &ScrollView::DecelerationRate);
    type.member("Elastic", &ScrollView::Elastic);
    type.member("ScrollSensitivity", &ScrollView::ScrollSensitivity);
}

const SceneObject& ScrollView::View() const {
    if (Viewport) return *Viewport;
    const Ref<SceneObject> parent = Content->Parent();
    return parent ? *parent : Owner();
}

Rect ScrollView::ContentRect() const {
    const Transform& content = Content->Transform;
    const Transform& view = View().Transform;
    const Rect own = content.GetRect(), room = view.GetRect();
    const Vector2 min = view.ToLocal(content.ToWorld(own.Min()));
    const Vector2 size = view.ToLocal(content.ToWorld(own.Max())) - min;
    const Vector2 missing{std::max(0.0f, room.Width - size.X), std::max(0.0f, room.Height - size.Y)};
    const Vector2 start = min - missing * content.Pivot;
    return {start.X, start.Y, size.X + missing.X, size.Y + missing.Y};
}

Vector2 ScrollView::GetNormalizedPosition() const {
    if (!Content) return _givenPosition;
    const Rect content = ContentRect(), view = View().Transform.GetRect();
    const Vector2 hidden = content.Size() - view.Size(), left = view.Min() - content.Min();
    return {hidden.X > Tiny ? left.X / hidden.X : _givenPosition.X,
            hidden.Y > Tiny ? left.Y / hidden.Y : _givenPosition.Y};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    _givenPosition = position;
    _velocity = {};
    if (!Content) return;
    Layout::Refresh(Content);
    const Rect content = ContentRect(), view = View().Transform.GetRect();
    const Vector2 hidden = content.Size() - view.Size();
    MoveContent(view.Min() - hidden * position - content.Min());
}

Vector2 ScrollView::PositionOf(const SceneObject& element) const {
    const Rect content = ContentRect(), view = View().Transform.GetRect();
    const Vector2 center =
        View().Transform.ToLocal(element.Transform.ToWorld(element.Transform.GetRect().Center()));
    const Vector2 hidden = content.Size() - view.Size();
    const Vector2 wanted = center - content.Min() - view.Size() / 2;
    const Vector2 now = GetNormalizedPosition();
    return {Horizontal && hidden.X > 0 ? std::clamp(wanted.X / hidden.X, 0.0f, 1.0f) : now.X,
            Vertical && hidden.Y > 0 ? std::clamp(wanted.Y / hidden.Y, 0.0f, 1.0f) : now.Y};
}

void ScrollView::MoveContent(Vector2 distance) {
    const Transform& view = View().Transform;
    Transform& content = Content->Transform;
    const Vector2 place = view.ToLocal(content.GetPosition()) + distance;
    content.SetPosition({view.ToWorld(place), content.GetPosition().Z});
}

Vector2 ScrollView::Overshoot() const {
    const Rect content = ContentRect(), view = View().Transform.GetRect();
    const auto beyond = [](float contentMin, float contentMax, float viewMin, float viewMax) {
        const float distance =
            contentMin > viewMin ? contentMin - viewMin : std::min(0.0f, contentMax - viewMax);
        return std::abs(distance) < Tiny ? 0 : distance;
    };
    return Allowed({beyond(content.XMin(), content.XMax(), view.XMin(), view.XMax()),
                    beyond(content.YMin(), content.YMax(), view.YMin(), view.YMax())});
}

Vector2 ScrollView::PointerPlace(const PointerEvent& event) const {
    return View().Transform.ToLocal(ScreenToWorld(View(), event.Position));
}

void ScrollView::OnInitializePotentialDrag(const PointerEvent&) {
    _velocity = {};
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!Content) return;
    _isDragging = true;
    _dragPlace = PointerPlace(event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!Content || !_isDragging) return;
    const Vector2 place = PointerPlace(event);
    Vector2 step = Allowed(place - std::exchange(_dragPlace, place));
    // The farther out, the harder it pulls back.
    const Vector2 beyond = Overshoot(), room = View().Transform.GetSize();
    const auto resist = [](float step, float beyond, float room) {
        const bool isOutwards = step * beyond > 0;
        return isOutwards && room > 0
                   ? step * std::pow(1 - std::min(1.0f, std::abs(beyond) / room), 2.0f) * 0.5f
                   : step;
    };
    step = {resist(step.X, beyond.X, room.X), resist(step.Y, beyond.Y, room.Y)};
    MoveContent(step);
    if (!Elastic) MoveContent(-Overshoot());
}

void ScrollView::OnEndDrag(const PointerEvent&) {
    _isDragging = false;
}

void ScrollView::OnPointerWheel(const PointerEvent& event) {
    if (!Content) return;
    // Most wheels turn only one way: it moves a row, too.
    const Vector2 steps = Vertical ? event.Wheel : Vector2{event.Wheel.X - event.Wheel.Y, 0};
    _velocity = {};
    MoveContent(Allowed(steps * -ScrollSensitivity));
    MoveContent(-Overshoot());
}

/// Nobody tells it any more that the finger has left.
void ScrollView::OnDisable() {
    _isDragging = false;
    _velocity = {};
}

void ScrollView::OnLateFrame() {
    if (!Content) return;
    const float time = Clock::Get().RealFrameTime;
    if (time > 0) {
        const Vector2 offset = ContentRect().Min();
        if (_isDragging) {
            const Vector2 speed = (offset - _lastOffset) / time;
            _velocity = Lerp(_velocity, speed, std::min(1.0f, time * 10));
        } else {
            if (!Inertia) _velocity = {};
            _velocity *= std::pow(DecelerationRate, time);
            if (_velocity.Length() < 1) _velocity = {};
            const Vector2 beyond = Overshoot();
            const auto spring = [&](float beyond, float& velocity) {
                if (beyond == 0) return velocity * time;
                velocity = 0;
                return std::abs(beyond) < 0.5f || !Elastic ? -beyond : -beyond * (1 - std::exp(-12 * time));
            };
            const Vector2 step{spring(beyond.X, _velocity.X), spring(beyond.Y, _velocity.Y)};
            if (step.X != 0 || step.Y != 0) MoveContent(step);
        }
        _lastOffset = ContentRect().Min();
    }
    const Vector2 position = GetNormalizedPosition();
    if (position != std::exchange(_lastPosition, position)) Changed.Call(position);
}

}  // namespace Engine
