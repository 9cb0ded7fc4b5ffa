/*
 * Keeps an on/off state behind a button. The base class stores the state and the owner's action,
 * while the derived classes decide what is shown and in which order a click switches and reports.
 * Setup is the one place that changes the state; Switch goes through it after playing the sound.
 */
#include "game/common_ui/views/ToggleSwitch.h"

#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/core/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE(BaseToggleSwitch, "Rerorod.Common.UI.BaseToggleSwitch") {
    type.base<Engine::Component>();
    type.member("Button", &BaseToggleSwitch::Button);
    type.member("ActivateSound", &BaseToggleSwitch::ActivateSound);
    type.member("DeactivateSound", &BaseToggleSwitch::DeactivateSound);
}

DESCRIBE(ToggleSwitch, "Rerorod.Common.UI.ToggleSwitch") {
    type.base<BaseToggleSwitch>();
    type.member("Graphic", &ToggleSwitch::Graphic);
    type.member("OnSprite", &ToggleSwitch::OnSprite);
    type.member("OffSprite", &ToggleSwitch::OffSprite);
    type.member("AdditionalView", &ToggleSwitch::AdditionalView);
}

DESCRIBE(ObjectToggleSwitch, "Rerorod.Common.UI.ObjectToggleSwitch") {
    type.base<BaseToggleSwitch>();
    type.member("OnState", &ObjectToggleSwitch::OnState);
    type.member("OffState", &ObjectToggleSwitch::OffState);
}

void BaseToggleSwitch::Setup(bool state, SwitchAction switchAct) {
    _switchAct = std::move(switchAct);
    _currentState = state;
    Show(state);
    // Setup runs again on every switch, so without this a tap would be handled several times.
    // Listeners that others added to the button go as well.
    Button->Clicked.RemoveAll();
    Button->Clicked.Add({this, &BaseToggleSwitch::OnClick});
}

void BaseToggleSwitch::Switch(bool isOn) {
    SoundHelper::PlaySound(isOn ? ActivateSound : DeactivateSound);
    // The action is passed as a copy, since Setup moves its argument back into the same field.
    Setup(isOn, _switchAct);
}

void BaseToggleSwitch::Report(bool isOn) {
    // Without the copy, a Setup from within the action would destroy the function while it runs.
    const SwitchAction action = _switchAct;  // it may set the switch up anew
    if (action) action(isOn);
}

void ToggleSwitch::Show(bool isOn) {
    Graphic->Sprite = isOn ? OnSprite : OffSprite;
    if (AdditionalView) AdditionalView->SetActive(isOn);
}

void ToggleSwitch::OnClick() {
    const bool isOn = !CurrentState();
    // The new state is worked out before the report, and the switch follows it: a state that the
    // owner sets meanwhile is overwritten.
    Report(isOn);
    Switch(isOn);
}

void ObjectToggleSwitch::Show(bool isOn) {
    OnState->SetActive(isOn);
    OffState->SetActive(!isOn);
}

void ObjectToggleSwitch::OnClick() {
    Switch(!CurrentState());
    // The report comes last, so a ForceState from within the action has the final say.
    Report(CurrentState());
}

}  // namespace Rerorod
