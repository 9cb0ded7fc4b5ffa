#pragma once

#include <optional>
#include <string>

#include "libs/ad_common/AdCommonSettings.h"
#include "runtime/OrderedMap.h"

namespace Quenlor {

struct LocaleKeys {
    static constexpr const char* Loading = "Loading";
    static constexpr const char* CallToAction = "CallToAction";
};

/// The few texts of the ad window, in the device's language or the one that the host has chosen. What a
/// language lacks is taken from English.
class LocalizationManager {
public:
    using Storage = Runtime::OrderedMap<std::string, std::string>;

    static constexpr const char* OverrideLanguageKey = "Quenlor.OstrelAdNetwork.OverrideLanguage";

    explicit LocalizationManager(AdCommonSettings commonSettings);

    /// Empty when no language has it.
    std::string GetLocalizedValueByKey(const std::string& key);
    /// Picks from texts that go by the English names of their languages.
    std::string GetLocalizedValueFrom(const Storage& storage, std::string defaultValue) const;
    /// Holds for later starts too.
    void OverrideLanguage(Engine::SystemLanguage language);

private:
    Engine::SystemLanguage LoadLanguage() const;
    Storage LoadLocaleStorage(Engine::SystemLanguage language) const;

    const AdCommonSettings _commonSettings;
    Engine::SystemLanguage _currentLanguage;
    std::optional<Storage> _currentLocaleStorage;  // from the first text that is asked for
    const Storage _fallbackLocaleStorage;
};

}  // namespace Quenlor
