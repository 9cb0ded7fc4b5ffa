#pragma once

#include <functional>
#include <vector>

#include "engine/device/SystemLanguage.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/ToggleSwitch.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// One language to choose from.
class LocaleToggle : public Engine::Component {
public:
    Engine::Ref<ObjectToggleSwitch> SelectLocaleButtonToggleSwitch;
    Engine::Ref<LocaleTextDynamic> SelectedLocaleNameText;
    Engine::Ref<LocaleTextDynamic> DeselectedLocaleNameText;
    Engine::SystemLanguage Language = Engine::SystemLanguage::English;

    /// It is on when the game speaks that language.
    void Init(Engine::SystemLanguage language, std::function<void(LocaleToggle&)> onSelect);
    void ForceSelection(bool isSelected) { SelectLocaleButtonToggleSwitch->ForceState(isSelected); }
    bool IsSelected() const { return SelectLocaleButtonToggleSwitch->CurrentState(); }
};

/// Offers the languages that the game speaks, as many as it has rows for.
/// No flow opens it, for the game speaks only English.
class LanguageSelectionWindow : public BaseWindow {
public:
    std::vector<Engine::Ref<LocaleToggle>> LocaleToggles;
    Engine::Ref<ButtonWrapper> ApplySelectedLanguageButton;

    void Init();

private:
    void SelectOnlyOneToggle(const LocaleToggle* selected);
    void ApplySelectedLanguage();
};

}  // namespace Rerorod
