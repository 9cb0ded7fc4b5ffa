/*
 * Fills one settings row: the switch gets its first state and the callback for later changes, and
 * the label gets the text id.
 */
#include "game/screens/account/ToggledSetting.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ToggledSetting, "Rerorod.Common.UI.CommonWindows.SettingsWindow.ToggledSetting") {
    type.base<Engine::Component>();
    type.member("Toggle", &ToggledSetting::Toggle);
    type.member("SettingNameText", &ToggledSetting::SettingNameText);
    type.member("SettingNameId", &ToggledSetting::SettingNameId);
}

void ToggledSetting::Init(bool toggleState, BaseToggleSwitch::SwitchAction onToggleSwitched) {
    // The callback is moved on, so onToggleSwitched must not be used after this.
    Toggle->Setup(toggleState, std::move(onToggleSwitched));
    SettingNameText->SetText(SettingNameId);
}

}  // namespace Rerorod
