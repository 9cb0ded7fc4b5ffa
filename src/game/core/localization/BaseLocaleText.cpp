/*
 * Fills the Text component on its object with whatever the derived class's MakeText returns.
 * OnStart does this once and then again at each SettingsLanguageChanged, so MakeText has to read
 * the current language anew on every call and keep no translated text.
 */
#include "game/core/localization/BaseLocaleText.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/localization/LocalizationSystem.h"
#include "ql/core/EventManager.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BaseLocaleText, "QL.Localization.Behaviours.BaseLocaleText") {
    type.base<Engine::Component>();
    type.member("SpacingOffsetForNonAsianLanguages", &BaseLocaleText::SpacingOffsetForNonAsianLanguages);
}

void BaseLocaleText::UpdateText() {
    const std::optional<std::string> value = MakeText();
    // Without a value, the line spacing stays untouched too.
    if (!value) return;
    Engine::Text& text = *Owner().GetComponent<Engine::Text>();
    text.Value = *value;
    if (!ChangesSpacing()) return;
    const bool isAsian = LocaleUtils::IsAsianLanguage(LocalizationSystem::Instance().CurrentLocale());
    // Japanese gives 0; English gives -48 unless the component's description sets another offset.
    text.LineSpacing = isAsian ? 0 : SpacingOffsetForNonAsianLanguages;
}

void BaseLocaleText::OnStart() {
    UpdateText();
    QL::EventManager::Subscribe<SettingsLanguageChanged>(
        this, {this, "language", [this](const SettingsLanguageChanged&) { UpdateText(); }});
}

std::string BaseLocaleText::TranslateWith(const std::string& id, const std::vector<std::string>& arguments) {
    const std::vector<Runtime::FormatArgument> list(arguments.begin(), arguments.end());
    return LocalizationSystem::Instance().TranslateList(id, list);
}

}  // namespace Rerorod
