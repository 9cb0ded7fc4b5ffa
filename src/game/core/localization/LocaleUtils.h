#pragma once

#include <string>

#include "engine/device/SystemLanguage.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// The languages of the game.
struct LocaleUtils {
    static constexpr Engine::SystemLanguage DefaultLanguage = Engine::SystemLanguage::English;

    /// The languages that the game speaks, with their codes.
    static const Runtime::OrderedMap<Engine::SystemLanguage, std::string>& SupportedLanguages();
    /// The language itself when the game speaks it, or else the default.
    static Engine::SystemLanguage FixLanguage(Engine::SystemLanguage language);
    /// The device's language when the game speaks it, or else the default.
    static Engine::SystemLanguage FixedSystemLanguage();
    /// "en", as names of levels and links have it. Logs a language that the game does not speak.
    static std::string SystemLanguageToLocaleCode(Engine::SystemLanguage language);
    /// Texts in these languages need more room between their lines.
    static bool IsAsianLanguage(Engine::SystemLanguage language);
};

}  // namespace Rerorod
