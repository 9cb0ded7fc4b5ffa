/*
 * Implements the text components together: the base class writes the text and its line spacing,
 * and the derived classes supply the value through MakeText. A setter stores its input and calls
 * UpdateText, and a change of language calls the same method, so a component must keep what it
 * needs to build its text again. LocalizedTimeDeltaText alone leaves the spacing as it is.
 */
#include "game/core/localization/LocaleTexts.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/localization/LocalizationSystem.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(BaseLocaleText, "QL.Localization.Behaviours.BaseLocaleText")
{
    type.base<Engine::Component>();
    type.member("SpacingOffsetForNonAsianLanguages", &BaseLocaleText::SpacingOffsetForNonAsianLanguages);
}
DESCRIBE(LocaleText, "QL.Localization.Behaviours.LocaleText")
{
    type.base<BaseLocaleText>();
    type.member("Id", &LocaleText::Id);
}
DESCRIBE(LocaleTextWithArguments, "QL.Localization.Behaviours.LocaleTextWithArguments")
{
    type.base<BaseLocaleText>();
    type.member("Id", &LocaleTextWithArguments::Id);
}
DESCRIBE(LocaleTextDynamic, "QL.Localization.Behaviours.LocaleTextDynamic")
{ type.base<BaseLocaleText>(); }
DESCRIBE(LocalizedTimeDeltaText, "QL.Localization.Behaviours.LocalizedTimeDeltaText")
{ type.base<BaseLocaleText>(); }

// Stands in for a text whose id or arguments have not been set yet.
static const char* const unsetText = "///";

static std::string TranslateWith(const std::string& id, const std::vector<std::string>& arguments) {
    const std::vector<Runtime::FormatArgument> list(arguments.begin(), arguments.end());
    return LocalizationSystem::Instance().TranslateList(id, list);
}

void BaseLocaleText::UpdateText() {
    const std::optional<std::string> value = MakeText();
    // This must come before any write: a component that has nothing to show leaves the object's
    // own text and spacing in place.
    if (!value) return;
    Engine::Text& text = *Owner().GetComponent<Engine::Text>();
    text.Value = *value;
    if (!ChangesSpacing()) return;
    const bool isAsian = LocaleUtils::IsAsianLanguage(LocalizationSystem::Instance().CurrentLocale());
    // With the default offset, Korean gives 0 and English gives -48.
    text.LineSpacing = isAsian ? 0 : SpacingOffsetForNonAsianLanguages;
}

void BaseLocaleText::OnStart() {
    UpdateText();
    // The first update does not wait for an event. The handler captures this component and is
    // subscribed with it as the owner.
    QL::EventManager::Subscribe<SettingsLanguageChanged>(
        this, {this, "language", [this](const SettingsLanguageChanged&) { UpdateText(); }});
}

std::optional<std::string> LocaleText::MakeText() const {
    return LocalizationSystem::Instance().Translate(Id);
}

std::optional<std::string> LocaleTextWithArguments::MakeText() const {
    // No arguments means not set yet, so a text without placeholders belongs in LocaleText; here
    // it would stay at "///".
    return _localizationArguments.empty() ? unsetText : TranslateWith(Id, _localizationArguments);
}

void LocaleTextDynamic::Set(std::string text, std::vector<std::string> arguments, bool isRaw) {
    _text = std::move(text);
    _arguments = std::move(arguments);
    _isRaw = isRaw;
    // All three fields have to be stored first, since MakeText reads them together.
    UpdateText();
}

std::optional<std::string> LocaleTextDynamic::MakeText() const {
    if (!_text) return unsetText;
    // Raw comes before any lookup, so such a text is neither translated nor reported as missing.
    if (_isRaw) return _text;
    return _arguments.empty() ? LocalizationSystem::Instance().Translate(*_text)
                              : TranslateWith(*_text, _arguments);
}

void LocaleTextDynamic::SetTextColor(Engine::Color color) {
    Owner().GetComponent<Engine::Text>()->Color = color;
}

void LocalizedTimeDeltaText::SetTimeDelta(QL::TimeDelta timeDelta) {
    _timeDelta = timeDelta;
    UpdateText();
}

std::optional<std::string> LocalizedTimeDeltaText::MakeText() const {
    // Before the first SetTimeDelta the object keeps the text it came with.
    if (!_timeDelta) return std::nullopt;
    return TimeDeltaExtensions::GetTimeString(*_timeDelta);
}

}  // namespace Rerorod
