/*
 * Decides which languages the game speaks and maps any other to the default. The list holds
 * English alone, so FixLanguage gives English for every input as it stands.
 */
#include "game/core/localization/LocaleUtils.h"

#include "engine/device/Device.h"
#include "ql/log/Log.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

using enum Engine::SystemLanguage;

const Runtime::OrderedMap<Engine::SystemLanguage, std::string>& LocaleUtils::SupportedLanguages() {
    static const Runtime::OrderedMap<Engine::SystemLanguage, std::string> languages{{English, "en"}};
    return languages;
}

Engine::SystemLanguage LocaleUtils::FixLanguage(Engine::SystemLanguage language) {
    // Both values share one entry, so this must happen before the lookup.
    if (language == ChineseSimplified) language = Chinese;
    return SupportedLanguages().Contains(language) ? language : DefaultLanguage;
}

Engine::SystemLanguage LocaleUtils::FixedSystemLanguage() {
    return FixLanguage(Engine::Device::Shared().Profile.Language);
}

std::string LocaleUtils::SystemLanguageToLocaleCode(Engine::SystemLanguage language) {
    if (const std::string* code = SupportedLanguages().Find(language)) return *code;
    QL::Log::TraceErrorFormat(QL::LogTag::Utils, "Could not find locale code for language {0}", language);
    // DefaultLanguage must stay in the list, since this lookup and FixLanguage both rely on it.
    return SupportedLanguages().At(DefaultLanguage);
}

bool LocaleUtils::IsAsianLanguage(Engine::SystemLanguage language) {
    return language == Japanese || language == Chinese || language == ChineseSimplified || language == Korean;
}

}  // namespace Rerorod
