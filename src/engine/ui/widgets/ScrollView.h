#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "engine/ui/widgets/Listeners.h"

namespace Engine {

/// Shows a part of something larger, and lets the player move it with the finger or the wheel. It runs on
/// after the finger has left, and springs back from its edges. The clock of its motion is the real one.
class ScrollView : public Component, public IPointerDrag, public IPointerWheel {
public:
    Ref<SceneObject> Content;
    /// The content's parent when empty.
    Ref<SceneObject> Viewport;
    bool Horizontal = false;
    bool Vertical = true;
    bool Inertia = true;
    /// What is left of the speed after one second.
    float DecelerationRate = 0.135f;
    /// Whether the content can be pulled beyond its edges.
    bool Elastic = true;
    /// Units for each step of the wheel.
    float ScrollSensitivity = 50;
    Listeners<Vector2> Changed;

    /// (0, 0) shows the content's lower left corner, (1, 1) the upper right one. An axis on which everything
    /// is visible keeps the value that it was given.
    Vector2 GetNormalizedPosition() const;
    void SetNormalizedPosition(Vector2 position);
    void SetVerticalPosition(float y) { SetNormalizedPosition({GetNormalizedPosition().X, y}); }

    /// As near to the middle as the content's edges allow. Gives the position without going there, for
    /// motions.
    Vector2 PositionOf(const SceneObject& element) const;
    void CenterOn(const SceneObject& element) { SetNormalizedPosition(PositionOf(element)); }

    void StopMoving() { _velocity = {}; }

    void OnDisable() override;
    void OnLateFrame() override;
    void OnInitializePotentialDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerWheel(const PointerEvent& event) override;

private:
    const SceneObject& View() const;
    /// The content's rectangle in the view's space; what is smaller than the view counts as large as that.
    Rect ContentRect() const;
    /// How far the content has left its range.
    Vector2 Overshoot() const;
    void MoveContent(Vector2 distance);
    Vector2 Allowed(Vector2 v) const { return {Horizontal ? v.X : 0, Vertical ? v.Y : 0}; }
    Vector2 PointerPlace(const PointerEvent& event) const;

    bool _isDragging = false;
    Vector2 _dragPlace;
    Vector2 _velocity;
    Vector2 _givenPosition{0, 1};
    Vector2 _lastOffset;
    Vector2 _lastPosition{0, 1};
};

}  // namespace Engine
