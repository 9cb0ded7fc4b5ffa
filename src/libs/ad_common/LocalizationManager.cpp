/*
 * Looks up the ad window's texts by key, first in the current language and then in English.
 * English is loaded with the object, the current language only at the first lookup. The language
 * comes from a stored override or, without one, from the device. OverrideLanguage changes it and
 * drops the loaded texts, so that the next lookup reads the new ones.
 */
#include "libs/ad_common/LocalizationManager.h"

#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace Quenlor {

using Engine::SystemLanguage;

// Members are initialised in the order of their declaration, and both loaders log through
// _commonSettings, so that one must stay first in the class.
LocalizationManager::LocalizationManager(AdCommonSettings commonSettings)
    : _commonSettings(std::move(commonSettings)),
      _currentLanguage(LoadLanguage()),
      _fallbackLocaleStorage(LoadLocaleStorage(SystemLanguage::English)) {}

std::string LocalizationManager::GetLocalizedValueByKey(const std::string& key) {
    if (!_currentLocaleStorage) _currentLocaleStorage = LoadLocaleStorage(_currentLanguage);
    if (const std::string* text = _currentLocaleStorage->Find(key)) return *text;
    if (const std::string* text = _fallbackLocaleStorage.Find(key)) return *text;
    _commonSettings.LogWarning(
        "Quenlor.LocalizationManager.GetLocalizedValueByKey: key = {0}, language = {1}, not found", key,
        _currentLanguage);
    return {};
}

// The key is the language's name as text, such as "English"; a language that is not in the storage
// gives the default.
std::string LocalizationManager::GetLocalizedValueFrom(const Storage& storage,
                                                       std::string defaultValue) const {
    return storage.Get(Runtime::ToText(_currentLanguage), std::move(defaultValue));
}

void LocalizationManager::OverrideLanguage(SystemLanguage language) {
    _commonSettings.Log("Quenlor.LocalizationManager.OverrideLanguage: language = {0}", language);
    // Without this, lookups would go on finding the old language's texts.
    _currentLocaleStorage.reset();
    _currentLanguage = language;
    Engine::Preferences::Shared().SetText(OverrideLanguageKey, Runtime::ToText(language));
}

SystemLanguage LocalizationManager::LoadLanguage() const {
    const std::string name = Engine::Preferences::Shared().GetText(OverrideLanguageKey);
    _commonSettings.Log("Quenlor.LocalizationManager.LoadLanguage: overrideLanguageStr = {0}", name);
    // A name that parses to Unknown counts as no override, and the device decides.
    if (const SystemLanguage chosen = Engine::ParseLanguage(name); chosen != SystemLanguage::Unknown)
        return chosen;
    const SystemLanguage language = Engine::Device::Shared().Profile.Language;
    _commonSettings.Log("Quenlor.LocalizationManager.LoadLanguage: systemLanguage = {0}", language);
    return language;
}

LocalizationManager::Storage LocalizationManager::LoadLocaleStorage(SystemLanguage language) const {
    // For English this gives "QuenlorAdCommon/Locales/English".
    const std::string path = "QuenlorAdCommon/Locales/" + Runtime::ToText(language);
    const std::optional<std::string> json = Engine::Resources::Shared().Text(path);
    if (!json) {
        _commonSettings.Log(
            "Quenlor.LocalizationManager.LoadLocaleStorage: localeStorageAsset is null, language = {0}, "
            "localeStoragePath = {1}",
            language, path);
        // An empty storage still counts as loaded: lookups fall through to English, and the file
        // is not tried again until the language is overridden.
        return {};
    }
    try {
        Storage storage = QL::ObjectJsonSerializer().ToObject<Storage>(*json);
        _commonSettings.Log(
            "Quenlor.LocalizationManager.LoadLocaleStorage: language = {0}, success ({1} entries)", language,
            storage.Count());
        return storage;
    } catch (const std::exception& error) {
        // Broken JSON costs only this language's texts, since the exception ends here.
        _commonSettings.LogError(
            "Quenlor.LocalizationManager.LoadLocaleStorage: language = {0}, exception = {1}", language,
            error);
        _commonSettings.LogExceptionCallback(Runtime::ExceptionPtr::Current());
        return {};
    }
}

}  // namespace Quenlor
