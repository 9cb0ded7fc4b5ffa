#pragma once

#include <utility>

#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Camera.h"

namespace Rerorod {

struct ScrollMoveTo;
struct ScrollStop;

/// Lets the player drag the camera across a world that is larger than the screen. It lies on a widget that
/// catches the drags. The camera runs on after the finger has left, never beyond the content, and goes where
/// ScrollMoveTo sends it.
class CameraScroll : public Engine::Component, public Engine::IPointerDrag {
public:
    /// The main camera unless set.
    Engine::Ref<Engine::Camera> Camera;
    /// Its size is that of the world. The camera at (0, 0) shows its lower left corner on a screen of 16:9.
    Engine::Ref<Engine::SceneObject> Content;
    Engine::Vector2 InitialPosition;
    /// How far the camera stays away from where it is sent.
    Engine::Vector2 TargetingOffset;
    /// Whether the player may drag.
    bool AllowMoving = true;
    /// When false, the camera keeps its height.
    bool AllowYMoving = false;

    bool Inertia = true;
    /// What is left of the speed after one second.
    float DecelerationRate = 0.001f;
    /// Units of the world for each pixel of a drag.
    float ScrollSensitivity = 1.5f;

    /// Whoever clears it holds the camera for the rest of the frame, against drags and orders alike.
    bool IsAllowed = true;

    /// The one that was enabled last; empty once that is disabled.
    static Engine::Ref<CameraScroll> Instance() { return _instance; }

    Engine::Vector2 Position() const { return _position; }
    /// The nearest place to which the camera may go.
    Engine::Vector2 ClampPosition(Engine::Vector2 position) const;
    /// Moves the camera at once, and there it stays.
    void SetInstantPosition(Engine::Vector2 position);
    /// Where the camera is: 0 at the left end of the world, 1 at the right one.
    float GetNormalizedPosition() const;
    void SetNormalizedPosition(float x);
    /// Even while it is held.
    void ForceNormalizedPosition(float x);

    void OnCreate() override;
    void OnEnable() override;
    void OnLateFrame() override;
    void OnDisable() override;
    void OnInitializePotentialDrag(const Engine::PointerEvent&) override { _velocity = {}; }
    void OnBeginDrag(const Engine::PointerEvent&) override { _isDragging = AllowMoving; }
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent&) override { _isDragging = false; }

private:
    /// The camera's leftmost and rightmost place.
    std::pair<float, float> RangeX() const;
    void MoveTo(const ScrollMoveTo& event);
    void StopMoving(const ScrollStop&);
    void PlaceCamera();

    static inline Engine::Ref<CameraScroll> _instance;

    Engine::Vector2 _position;
    Engine::Vector2 _lastPosition;  // in the frame before
    Engine::Vector2 _velocity;
    bool _isDragging = false;
    Engine::Tween _move;
};

}  // namespace Rerorod
