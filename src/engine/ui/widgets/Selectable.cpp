#include "engine/ui/widgets/Selectable.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Engine {

DESCRIBE_ENUM(WidgetTransition, "Engine.WidgetTransition", None, Color, Sprite)

DESCRIBE(StateColors, "Engine.StateColors") {
    type.member("Normal", &StateColors::Normal);
    type.member("Highlighted", &StateColors::Highlighted);
    type.member("Pressed", &StateColors::Pressed);
    type.member("Selected", &StateColors::Selected);
    type.member("Disabled", &StateColors::Disabled);
    type.member("FadeDuration", &StateColors::FadeDuration);
}

DESCRIBE(StateSprites, "Engine.StateSprites") {
    type.member("Highlighted", &StateSprites::Highlighted);
    type.member("Pressed", &StateSprites::Pressed);
    type.member("Selected", &StateSprites::Selected);
    type.member("Disabled", &StateSprites::Disabled);
}

DESCRIBE(Selectable, "Engine.Selectable") {
    type.base<Component>();
    type.member("Interactable", &Selectable::Interactable);
    type.member("Transition", &Selectable::Transition);
    type.member("TargetGraphic", &Selectable::TargetGraphic);
    type.member("Colors", &Selectable::Colors);
    type.member("Sprites", &Selectable::Sprites);
    type.member("IsSelected", &Selectable::IsSelected);
}

bool Selectable::IsInteractable() const {
    return Interactable && CanvasGroup::Of(Owner()).Interactable;
}

WidgetState Selectable::State() const {
    if (!Interactable) return WidgetState::Disabled;
    // A group is switched off while it leaves the screen; its buttons would flash gray on the way.
    if (!IsInteractable()) return IsSelected ? WidgetState::Selected : WidgetState::Normal;
    if (_isPressed && _isHovered) return WidgetState::Pressed;
    if (IsSelected) return WidgetState::Selected;
    return _isPressed || _isHovered ? WidgetState::Highlighted : WidgetState::Normal;
}

void Selectable::OnEnable() {
    const WidgetState state = State();
    _shown.Update(state, Colors, Sprites);
    ShowState(state, true);
}

void Selectable::OnFrame() {
    const WidgetState state = State();
    if (_shown.Update(state, Colors, Sprites)) ShowState(state, false);
}

void Selectable::OnDisable() {
    _isPressed = _isHovered = false;
}

Ref<Graphic> Selectable::Target() const {
    return TargetGraphic ? TargetGraphic : Owner().GetComponent<Graphic>();
}

void Selectable::ShowState(WidgetState state, bool instantly) {
    const Ref<Graphic> target = Target();
    if (!target) return;
    if (Transition == WidgetTransition::Color) {
        const Color colors[] = {Colors.Normal, Colors.Highlighted, Colors.Pressed, Colors.Selected,
                                Colors.Disabled};
        ShowTint(*target, colors[static_cast<size_t>(state)], instantly ? 0 : Colors.FadeDuration);
    } else if (Image* image = dynamic_cast<Image*>(target.Get());
               image && Transition == WidgetTransition::Sprite) {
        const Asset<Sprite> sprites[] = {nullptr, Sprites.Highlighted, Sprites.Pressed, Sprites.Selected,
                                         Sprites.Disabled};
        image->StateSprite = sprites[static_cast<size_t>(state)];
    }
}

void Selectable::ShowTint(Graphic& target, Color tint, float seconds) {
    target.CrossFadeColor(tint, seconds);
}

}  // namespace Engine
