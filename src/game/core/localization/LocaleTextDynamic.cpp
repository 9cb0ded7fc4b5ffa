/*
 * Shows an id's translation, with or without arguments, or a raw text. The setters all go through
 * Set, which stores the choice and redraws, so a later change of language can make the text again.
 */
#include "game/core/localization/LocaleTextDynamic.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/localization/LocalizationSystem.h"

namespace Rerorod {

DESCRIBE(LocaleTextDynamic, "QL.Localization.Behaviours.LocaleTextDynamic") {
    type.base<BaseLocaleText>();
}

void LocaleTextDynamic::Set(std::string text, std::vector<std::string> arguments, bool isRaw) {
    _text = std::move(text);
    _arguments = std::move(arguments);
    _isRaw = isRaw;
    UpdateText();
}

std::optional<std::string> LocaleTextDynamic::MakeText() const {
    if (!_text) return UnsetText;
    if (_isRaw) return _text;
    // Without arguments nothing is formatted, so braces in the text stay as they are.
    return _arguments.empty() ? LocalizationSystem::Instance().Translate(*_text)
                              : TranslateWith(*_text, _arguments);
}

void LocaleTextDynamic::SetTextColor(Engine::Color color) {
    Owner().GetComponent<Engine::Text>()->Color = color;
}

}  // namespace Rerorod
