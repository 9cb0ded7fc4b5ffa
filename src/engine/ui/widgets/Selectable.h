#pragma once

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/input/PointerHandlers.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/ui/Remembered.h"

namespace Engine {

class Graphic;

enum class WidgetState : int32_t { Normal, Highlighted, Pressed, Selected, Disabled };

/// A tint for each state.
struct StateColors {
    Color Normal;
    Color Highlighted{0.96f, 0.96f, 0.96f, 1};
    Color Pressed{0.78f, 0.78f, 0.78f, 1};
    Color Selected;
    Color Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    /// Seconds of real time.
    float FadeDuration = 0.1f;

    bool operator==(const StateColors&) const = default;
};

/// A picture for each state but the normal one, which the image has itself. An empty one stands for that,
/// too.
struct StateSprites {
    Asset<Sprite> Highlighted;
    Asset<Sprite> Pressed;
    Asset<Sprite> Selected;
    Asset<Sprite> Disabled;

    bool operator==(const StateSprites&) const = default;
};

enum class WidgetTransition : int32_t { None, Color, Sprite };

/// What all widgets have in common that the player can use: whether they react, and a look that shows it.
class Selectable : public Component, public IPointerPress, public IPointerHover {
public:
    bool Interactable = true;
    WidgetTransition Transition = WidgetTransition::Color;
    /// What changes its look; when empty, the graphic on the same object.
    Ref<Graphic> TargetGraphic;
    StateColors Colors;
    StateSprites Sprites;
    /// The chosen one among several.
    bool IsSelected = false;

    /// Whether it reacts: the groups around it have a say.
    bool IsInteractable() const;
    WidgetState State() const;

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    void OnPointerDown(const PointerEvent&) override { _isPressed = true; }
    void OnPointerUp(const PointerEvent&) override { _isPressed = false; }
    void OnPointerEnter(const PointerEvent&) override { _isHovered = true; }
    void OnPointerExit(const PointerEvent&) override { _isHovered = false; }

protected:
    /// Called when the state, its colours or its pictures have changed.
    virtual void ShowState(WidgetState state, bool instantly);
    /// Lays a state's colour over the target.
    virtual void ShowTint(Graphic& target, Color tint, float seconds);
    Ref<Graphic> Target() const;

private:
    bool _isPressed = false;
    bool _isHovered = false;
    Remembered<WidgetState, StateColors, StateSprites> _shown;
};

}  // namespace Engine
