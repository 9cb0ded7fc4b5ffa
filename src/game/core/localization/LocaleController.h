#pragma once

#include "game/core/localization/LocalizationSystem.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class AbTestController;
struct LocaleControllerState;

/// The player's language: saved, handed to the localization system, and filled with the texts of the configs.
class LocaleController : public StateController<LocaleControllerState> {
public:
    LocaleController(GameState& owner, QL::IConfigsLoader& configsLoader, AbTestController& abTestController);
    ~LocaleController() override;

    Engine::SystemLanguage CurrentLocale() const;
    /// A language that the game does not speak becomes the default one.
    void SetCurrentLocale(Engine::SystemLanguage language);
    /// "en"
    std::string CurrentLocaleCode() const;

    bool CanTranslate(const std::string& stringId) const;
    std::string Translate(const std::string& stringId) const;
    /// Fills {0}, {1:D2} and the like.
    template <class... Args>
    std::string TranslateFormat(const std::string& stringId, const Args&... args) const {
        return LocalizationSystem::Instance().TranslateFormat(stringId, args...);
    }
    /// The first of the texts that exists.
    std::string TranslateWithFallback(const std::vector<std::string>& stringIds) const;

    void PostLoad() override;
    void TryRefreshConfig() override;

private:
    QL::IConfigsLoader& _configsLoader;
};

}  // namespace Rerorod
