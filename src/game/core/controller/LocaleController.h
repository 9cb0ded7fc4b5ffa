#pragma once

#include <string>

#include "engine/device/SystemLanguage.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class AbTestController;
class LocalizationSystem;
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

    std::string Translate(const std::string& stringId) const;
    bool CanTranslate(const std::string& stringId) const;
    /// The first text, or the second when there is no first.
    std::string TranslateWithFallback(const std::string& stringId, const std::string& fallbackStringId) const;

    void PostLoad() override;
    void TryRefreshConfig() override;

private:
    QL::IConfigsLoader& _configsLoader;
};

}  // namespace Rerorod
