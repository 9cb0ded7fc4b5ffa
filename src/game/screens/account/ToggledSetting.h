#pragma once

#include <string>

#include "game/common_ui/views/ToggleSwitch.h"
#include "game/core/localization/LocaleTextDynamic.h"

namespace Rerorod {

/// A row of the settings: a name and a switch.
class ToggledSetting : public Engine::Component {
public:
    Engine::Ref<ObjectToggleSwitch> Toggle;
    Engine::Ref<LocaleTextDynamic> SettingNameText;
    std::string SettingNameId;

    void Init(bool toggleState, BaseToggleSwitch::SwitchAction onToggleSwitched);
};

}  // namespace Rerorod
