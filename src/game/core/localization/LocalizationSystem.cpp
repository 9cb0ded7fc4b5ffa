/*
 * Keeps one table of texts for the current language and looks ids up in it. Setting the language
 * does not touch the table, so UpdateLocaleTranslations has to follow with the matching texts.
 * Translate applies the test override first; CanTranslate looks at the plain id.
 */
#include "game/core/localization/LocalizationSystem.h"

#include "game/core/localization/LocaleUtils.h"

namespace Rerorod {

using QL::LogType;

static const std::string missingText = "---";

void LocalizationSystem::SetCurrentLocale(Engine::SystemLanguage language) {
    // Unknown is caught first, because FixLanguage would turn it into the default instead of
    // asking the device.
    _currentLanguage = language == Engine::SystemLanguage::Unknown ? LocaleUtils::FixedSystemLanguage()
                                                                   : LocaleUtils::FixLanguage(language);
}

void LocalizationSystem::UpdateLocaleTranslations(Translations translations) {
    Report(LogType::Log, "LocalizationSystem.UpdateTranslation");
    if (translations.IsEmpty() && _externalDependencies.LogExceptionCallback)
        _externalDependencies.LogExceptionCallback(
            Runtime::ExceptionPtr::Make<LocalizationTranslationsUpdateException>(
                "LocalizationSystem.UpdateTranslation failed"));
    // An empty table is reported above but still replaces the old one, after which lookups give
    // "---".
    _translations = std::move(translations);
}

bool LocalizationSystem::CanTranslate(const std::string& stringId) const {
    // An id whose text is empty counts as missing too.
    return !_translations.Get(stringId).empty();
}

std::string LocalizationSystem::Translate(const std::string& stringId) const {
    const auto& findOverride = _externalDependencies.AbTestOverrideLocaleIdFunc;
    // Without an override function, or when it returns nothing, the id stays the same.
    const std::string id = findOverride ? findOverride(stringId).value_or(stringId) : stringId;
    if (CanTranslate(id)) return _translations.At(id);
    Report(LogType::Warning,
           id.empty() ? "LocalizationSystem.Translate: stringId is null or empty" : "Can't translate " + id);
    return missingText;
}

std::string LocalizationSystem::TranslateList(const std::string& stringId,
                                              const std::vector<Runtime::FormatArgument>& arguments) const {
    try {
        // The override applies here as well, through Translate. A text whose placeholders do not
        // fit the arguments ends in the handler below and not at the caller.
        return Runtime::FormatList(Translate(stringId), arguments.data(), arguments.size());
    } catch (const Runtime::FormatException& failure) {
        Report(LogType::Error,
               "LocalizationSystem.TranslateFormat(" + stringId + ") Format error: " + failure.Message());
        return missingText;
    }
}

std::string LocalizationSystem::TranslateWithFallback(const std::vector<std::string>& stringIds) const {
    for (const std::string& id : stringIds) {
        if (CanTranslate(id)) return Translate(id);
    }
    // When none exists, the last id goes through Translate so that the miss is reported; an empty
    // list passes an empty id.
    return Translate(stringIds.empty() ? "" : stringIds.back());
}

void LocalizationSystem::Report(LogType level, const std::string& message) const {
    if (_externalDependencies.LogCallback) _externalDependencies.LogCallback(level, message);
}

}  // namespace Rerorod
