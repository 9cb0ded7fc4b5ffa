#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/SceneObject.h"

namespace Engine {

/// What a finger or the mouse did, as told to those it concerns. Positions are pixels of the screen.
struct PointerEvent {
    /// 0 is the mouse or the first finger.
    int Pointer = 0;
    Vector2 Position;
    /// Since this pointer's last event.
    Vector2 Delta;
    Vector2 PressPosition;
    /// Steps of the mouse wheel, upwards and to the right.
    Vector2 Wheel;
    /// The front object under the pointer; once pressed, the one on which that happened.
    Ref<SceneObject> Target;
};

// A component hears of pointers by deriving from the interfaces that follow. An event goes to the front
// object under the pointer, or to its nearest parent with a running component that wants it.

/// Follows a pointer from the press on the object to the release, wherever that happens. The release comes
/// early when a parent begins to be dragged.
struct IPointerPress {
    virtual ~IPointerPress() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerMove(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
};

/// Pressed and released on the same object, without dragging a parent in between.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent&) = 0;
};

struct IPointerHover {
    virtual ~IPointerHover() = default;
    virtual void OnPointerEnter(const PointerEvent&) = 0;
    virtual void OnPointerExit(const PointerEvent&) = 0;
};

/// A drag begins when the pointer has left the place of the press clearly enough.
struct IPointerDrag {
    virtual ~IPointerDrag() = default;
    /// At the press.
    virtual void OnInitializePotentialDrag(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}
};

struct IPointerWheel {
    virtual ~IPointerWheel() = default;
    virtual void OnPointerWheel(const PointerEvent&) = 0;
};

template <class Handler>
std::vector<Ref<Handler>> RunningHandlers(const SceneObject& object) {
    std::vector<Ref<Handler>> handlers = object.GetComponents<Handler>();
    std::erase_if(handlers, [](const Ref<Handler>& handler) {
        return !dynamic_cast<const Component&>(*handler).IsRunning();
    });
    return handlers;
}

/// The object itself or its nearest parent with a component that wants the event.
template <class Handler>
Ref<SceneObject> FindHandler(Ref<SceneObject> object) {
    while (object && RunningHandlers<Handler>(*object).empty()) object = object->Parent();
    return object;
}

}  // namespace Engine
