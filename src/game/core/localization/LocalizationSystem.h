#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/SystemLanguage.h"
#include "ql/core/SingleInstance.h"
#include "ql/log/LogCallbacks.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// Fired when the texts of the new language are there.
struct SettingsLanguageChanged {
    Engine::SystemLanguage Language{};
    Engine::SystemLanguage PreviousLanguage{};
};

/// A language came without any texts.
struct LocalizationTranslationsUpdateException : Runtime::Exception {
    using Exception::Exception;
};

/// What the localization system needs of the game.
struct LocalizationSystemExternalDependencies {
    QL::LogCallback LogCallback;
    QL::LogExceptionCallback LogExceptionCallback;
    /// The text that a player in a test group sees in place of another one; nothing for the text itself.
    std::function<std::optional<std::string>(const std::string& stringId)> AbTestOverrideLocaleIdFunc;
};

/// Gives every text that the player reads, by its id, in the player's language. A text that is missing, or
/// cannot be filled with its arguments, shows as "---" and is reported.
class LocalizationSystem : public QL::SingleInstance<LocalizationSystem> {
public:
    void Initialize(LocalizationSystemExternalDependencies dependencies) {
        _externalDependencies = std::move(dependencies);
    }

    /// Unknown stands for the device's language. One that the game does not speak becomes the default one.
    void SetCurrentLocale(Engine::SystemLanguage language);
    Engine::SystemLanguage CurrentLocale() const { return _currentLanguage; }
    /// "English", as the documents with the texts are named.
    std::string CurrentLocaleString() const { return Runtime::ToText(_currentLanguage); }

    using Translations = Runtime::OrderedMap<std::string, std::string>;
    void UpdateLocaleTranslations(Translations translations);

    bool CanTranslate(const std::string& stringId) const;
    std::string Translate(const std::string& stringId) const;
    /// Fills {0}, {1:D2} and the like.
    template <class... Args>
    std::string TranslateFormat(const std::string& stringId, const Args&... args) const {
        return TranslateList(stringId, {Runtime::FormatArgument(args)...});
    }
    std::string TranslateList(const std::string& stringId,
                              const std::vector<Runtime::FormatArgument>& arguments) const;
    /// The first of the texts that exists.
    std::string TranslateWithFallback(const std::vector<std::string>& stringIds) const;

    void Report(QL::LogType level, const std::string& message) const;

private:
    Engine::SystemLanguage _currentLanguage = Engine::SystemLanguage::English;
    Translations _translations;
    LocalizationSystemExternalDependencies _externalDependencies;
};

}  // namespace Rerorod
