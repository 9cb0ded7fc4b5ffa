/*
 * Switches a checkmark by click or by code. Toggles stand in their group's list while they are
 * enabled, and one that goes on switches off the others there through the same SetOn, so each of
 * them calls its own listeners.
 */
#include "engine/ui/widgets/Toggle.h"

#include "engine/ui/Graphic.h"

namespace Engine {

DESCRIBE(Toggle, "Engine.Toggle") {
    type.base<Selectable>();
    type.member("Checkmark", &Toggle::Checkmark);
    type.member("Group", &Toggle::Group);
    type.property("IsOn", &Toggle::IsOn, &Toggle::SetOn);
}

DESCRIBE(ToggleGroup, "Engine.ToggleGroup") {
    type.base<Component>();
    type.member("AllowSwitchOff", &ToggleGroup::AllowSwitchOff);
}

void Toggle::SetOn(bool on) {
    if (_isOn == on) return;
    _isOn = on;
    Show();
    if (on && Group) {
        // A copy, since a listener may enable or disable toggles and so change the list during the
        // loop.
        const std::vector<Ref<Toggle>> others = Group->_toggles;
        for (const Ref<Toggle>& other : others) {
            if (other && other != this) other->SetOn(false);
        }
    }
    Changed.Call(on);
}

void Toggle::Show() {
    if (Checkmark) Checkmark->SetEnabled(_isOn);
}

void Toggle::OnEnable() {
    Selectable::OnEnable();
    if (Group) Group->_toggles.push_back(this);
    Show();
}

void Toggle::OnDisable() {
    Selectable::OnDisable();
    if (Group) std::erase(Group->_toggles, Ref<Toggle>(this));
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    // This rule binds clicks alone; SetOn(false) still switches off the last one.
    if (_isOn && Group && !Group->AllowSwitchOff) return;
    SetOn(!_isOn);
}

Ref<Toggle> ToggleGroup::ActiveToggle() const {
    for (const Ref<Toggle>& toggle : _toggles) {
        if (toggle && toggle->IsOn()) return toggle;
    }
    return nullptr;
}

}  // namespace Engine
