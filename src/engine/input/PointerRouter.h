#pragma once

#include <map>

#include "engine/input/PointerHandlers.h"

namespace Engine {

struct Pointer;

/// Hands what pointers do to the objects under them. What can be dragged follows one pointer at a time, the
/// first: from the press if it hears of that too, or else from where the drag begins.
class PointerRouter {
public:
    void Press(const Pointer& pointer);
    void Move(const Pointer& pointer);
    void Release(const Pointer& pointer);
    /// Like a release, but no click comes of it.
    void Cancel(const Pointer& pointer);
    void TurnWheel(const Pointer& pointer, Vector2 steps);
    /// Once a frame: things may come and go under a resting mouse.
    void Hover(const Pointer& pointer);
    bool IsAfterthought(Vector2 place) const;
    void RefuseDoubleClick() { _clicked = nullptr; }
    void ForgetClick() { _clickTime = -1; }

private:
    /// What one pointer is busy with.
    struct Track {
        PointerEvent Event;
        Ref<SceneObject> Pressed;
        Ref<SceneObject> Clicked;
        Ref<SceneObject> Dragged;
        Ref<SceneObject> Hovered;
        bool IsDragging = false;
    };

    Track& Follow(const Pointer& pointer);
    /// Whether what this one would drag is busy with another.
    bool IsTaken(const Track& track) const;

    std::map<int, Track> _tracks;
    // The last click, of any pointer
    Ref<SceneObject> _clicked;
    Vector2 _clickPlace;
    double _clickTime = -1;
};

}  // namespace Engine
