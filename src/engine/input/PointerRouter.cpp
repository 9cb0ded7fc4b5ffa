#include "engine/input/PointerRouter.h"

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/Console.h"
#include "engine/tasks/Clock.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace Engine {

namespace {

Ref<SceneObject> ObjectAt(Vector2 pixel) {
    const std::vector<Ref<Graphic>> graphics = GraphicsAt(pixel);
    return graphics.empty() ? nullptr : &graphics.front()->Owner();
}

template <class Handler>
void Tell(const Ref<SceneObject>& object, void (Handler::*method)(const PointerEvent&),
          const PointerEvent& event) {
    if (!object) return;
    for (const Ref<Handler>& handler : RunningHandlers<Handler>(*object)) {
        if (handler) Guard([&] { (*handler.*method)(event); });
    }
}

constexpr double DoubleClickTime = 0.5;  // seconds

/// How far a finger may tremble on its way to a click.
float DragThreshold() {
    const Vector2 screen = ScreenSize();
    return std::min(screen.X, screen.Y) / 100;
}

}  // namespace

PointerRouter::Track& PointerRouter::Follow(const Pointer& pointer) {
    Track& track = _tracks[pointer.Id];
    track.Event.Pointer = pointer.Id;
    track.Event.Delta = pointer.Position - track.Event.Position;
    track.Event.Position = pointer.Position;
    return track;
}

bool PointerRouter::IsTaken(const Track& track) const {
    return std::ranges::any_of(_tracks, [&](const auto& entry) {
        const Track& other = entry.second;
        return &other != &track && other.Dragged && other.Dragged == track.Dragged &&
               (other.IsDragging || other.Pressed == other.Dragged);
    });
}

bool PointerRouter::IsAfterthought(Vector2 place) const {
    // The click may have made for a long frame, in which the press had to wait.
    const double time = Clock::Get().RealTime - Clock::Get().RealFrameTime;
    if (time >= _clickTime + DoubleClickTime || (place - _clickPlace).Length() >= DragThreshold())
        return false;
    const Ref<SceneObject> clickable = FindHandler<IPointerClick>(ObjectAt(_clickPlace));
    return clickable && clickable != _clicked;
}

void PointerRouter::Press(const Pointer& pointer) {
    Track& track = Follow(pointer);
    track.Event.Delta = {};
    track.Event.PressPosition = pointer.Position;
    track.Event.Target = ObjectAt(pointer.Position);
    track.IsDragging = false;
    track.Pressed = FindHandler<IPointerPress>(track.Event.Target);
    track.Clicked = FindHandler<IPointerClick>(track.Event.Target);
    track.Dragged = FindHandler<IPointerDrag>(track.Event.Target);
    if (track.Pressed == track.Dragged && IsTaken(track)) track.Pressed = track.Dragged = nullptr;
    if (!pointer.WentDown) track.Pressed = track.Clicked = nullptr;  // an afterthought may still drag
    Tell(track.Pressed, &IPointerPress::OnPointerDown, track.Event);
    Tell(track.Dragged, &IPointerDrag::OnInitializePotentialDrag, track.Event);
}

void PointerRouter::Move(const Pointer& pointer) {
    Track& track = Follow(pointer);
    if (!pointer.IsDown) return;
    Tell(track.Pressed, &IPointerPress::OnPointerMove, track.Event);
    if (!track.Dragged) return;
    if (!track.IsDragging) {
        if ((track.Event.Position - track.Event.PressPosition).Length() < DragThreshold()) return;
        if (track.Clicked != track.Dragged) track.Clicked = nullptr;
        if (track.Pressed != track.Dragged)
            Tell(std::exchange(track.Pressed, nullptr), &IPointerPress::OnPointerUp, track.Event);
        if (IsTaken(track)) {
            track.Dragged = nullptr;
            return;
        }
        track.IsDragging = true;
        Tell(track.Dragged, &IPointerDrag::OnBeginDrag, track.Event);
    }
    Tell(track.Dragged, &IPointerDrag::OnDrag, track.Event);
}

void PointerRouter::Release(const Pointer& pointer) {
    Track& track = Follow(pointer);
    Tell(std::exchange(track.Pressed, nullptr), &IPointerPress::OnPointerUp, track.Event);
    const Ref<SceneObject> clicked = std::exchange(track.Clicked, nullptr);
    if (clicked && FindHandler<IPointerClick>(ObjectAt(pointer.Position)) == clicked) {
        _clicked = clicked;
        _clickPlace = pointer.Position;
        _clickTime = Clock::Get().RealTime;
        Tell(clicked, &IPointerClick::OnPointerClick, track.Event);
    }
    const Ref<SceneObject> dragged = std::exchange(track.Dragged, nullptr);
    if (std::exchange(track.IsDragging, false)) Tell(dragged, &IPointerDrag::OnEndDrag, track.Event);
}

void PointerRouter::Cancel(const Pointer& pointer) {
    _tracks[pointer.Id].Clicked = nullptr;
    Release(pointer);
}

void PointerRouter::TurnWheel(const Pointer& pointer, Vector2 steps) {
    PointerEvent event;
    event.Pointer = pointer.Id;
    event.Position = pointer.Position;
    event.Wheel = steps;
    event.Target = ObjectAt(pointer.Position);
    Tell(FindHandler<IPointerWheel>(event.Target), &IPointerWheel::OnPointerWheel, event);
}

void PointerRouter::Hover(const Pointer& pointer) {
    Track& track = _tracks[pointer.Id];
    const bool isNear = pointer.IsDown || pointer.IsHovering;
    if (!isNear && !track.Hovered) return;
    PointerEvent event = track.Event;
    event.Target = isNear ? ObjectAt(pointer.Position) : nullptr;
    const Ref<SceneObject> hovered = FindHandler<IPointerHover>(event.Target);
    if (hovered == track.Hovered) return;
    Tell(std::exchange(track.Hovered, hovered), &IPointerHover::OnPointerExit, event);
    Tell(hovered, &IPointerHover::OnPointerEnter, event);
}

}  // namespace Engine
