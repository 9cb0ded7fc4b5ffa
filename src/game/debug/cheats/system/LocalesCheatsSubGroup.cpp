/*
 * Offers the supported languages by name and switches the game to the one picked. The row holds
 * only text, so each language is turned into its name and the pick is parsed back.
 */
#include "game/debug/cheats/system/LocalesCheatsSubGroup.h"

#include <limits>

#include "game/core/localization/LocaleController.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/state/GameState.h"
#include "ql/core/EnumFactory.h"

namespace Rerorod {

LocalesCheatsSubGroup::LocalesCheatsSubGroup() {
    using Languages = QL::EnumFactory<Engine::SystemLanguage>;
    std::vector<std::string> names;
    for (const auto& [language, code] : LocaleUtils::SupportedLanguages())
        names.push_back(Languages::ConvertToString(language));
    AddChoice(names, Languages::ConvertToString(State().LocaleController->CurrentLocale()), 3,
              [](const std::string& name) {
                  Engine::SystemLanguage language{};
                  // A name that does not parse leaves the current language as it is.
                  if (Languages::TryParse(name, language))
                      State().LocaleController->SetCurrentLocale(language);
              });
}

}  // namespace Rerorod
