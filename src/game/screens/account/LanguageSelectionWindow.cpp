/*
 * Offers the supported languages as toggles, of which one is chosen, and applies the choice with a
 * separate button. Init pairs toggles and languages in order, and each toggle reports a press to
 * the window, which then deselects the others. The choice is kept in the toggles alone until the
 * button reads it.
 */
#include "game/screens/account/LanguageSelectionWindow.h"

#include <algorithm>

#include "game/core/localization/LocaleController.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/state/GameState.h"
#include "game/screens/account/SettingsWindow.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LocaleToggle, "Rerorod.Common.UI.CommonWindows.SettingsWindow.LocaleToggle") {
    type.base<Engine::Component>();
    type.member("SelectLocaleButtonToggleSwitch", &LocaleToggle::SelectLocaleButtonToggleSwitch);
    type.member("SelectedLocaleNameText", &LocaleToggle::SelectedLocaleNameText);
    type.member("DeselectedLocaleNameText", &LocaleToggle::DeselectedLocaleNameText);
}

DESCRIBE(LanguageSelectionWindow, "Rerorod.Common.UI.CommonWindows.SettingsWindow.LanguageSelectionWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("LocaleToggles", &LanguageSelectionWindow::LocaleToggles);
    type.member("ApplySelectedLanguageButton", &LanguageSelectionWindow::ApplySelectedLanguageButton);
}

void LocaleToggle::Init(Engine::SystemLanguage language, std::function<void(LocaleToggle&)> onSelect) {
    Language = language;
    const std::string nameId = Runtime::Format(SettingsWindow::CurrentLocaleTextIdFormat, language);
    SelectedLocaleNameText->SetText(nameId);
    DeselectedLocaleNameText->SetText(nameId);
    // The toggle of the current locale starts out selected. The switch's own new state is ignored,
    // because the window sets all toggles anew; pressing the selected one again therefore leaves
    // it selected.
    SelectLocaleButtonToggleSwitch->Setup(language == GameState::Instance().LocaleController->CurrentLocale(),
                                          [this, onSelect](bool) { onSelect(*this); });
}

void LanguageSelectionWindow::Init() {
    // Null matches no toggle, so all are cleared. This must precede the loop, which marks the
    // current locale.
    SelectOnlyOneToggle(nullptr);
    const auto& languages = LocaleUtils::SupportedLanguages();
    auto language = languages.begin();
    // Toggles left over are switched off: with ten toggles and eight languages the last two
    // disappear. Languages beyond the number of toggles are not offered.
    for (const auto& toggle : LocaleToggles) {
        toggle->Owner().SetActive(language != languages.end());
        if (language != languages.end())
            toggle->Init((language++)->Key, [this](LocaleToggle& chosen) { SelectOnlyOneToggle(&chosen); });
    }
    ApplySelectedLanguageButton->RemoveAllAndAddListener(
        {this, &LanguageSelectionWindow::ApplySelectedLanguage});
}

void LanguageSelectionWindow::SelectOnlyOneToggle(const LocaleToggle* selected) {
    for (const auto& toggle : LocaleToggles) toggle->ForceSelection(toggle == selected);
}

void LanguageSelectionWindow::ApplySelectedLanguage() {
    const auto selected =
        std::ranges::find_if(LocaleToggles, [](const auto& toggle) { return toggle->IsSelected(); });
    // With no toggle selected the locale stays as it is, and the window still closes.
    if (selected != LocaleToggles.end())
        GameState::Instance().LocaleController->SetCurrentLocale((*selected)->Language);
    Controller()->Hide();
}

}  // namespace Rerorod
