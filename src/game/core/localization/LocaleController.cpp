/*
 * Joins the saved language in the state, the LocalizationSystem that does the translating, and the
 * configs that hold the texts. Both PostLoad and SetCurrentLocale first hand the language to the
 * system and then load its texts, because the config is picked by the system's current locale.
 * Lookups pass straight through to that shared system.
 */
#include "game/core/localization/LocaleController.h"

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/localization/LocaleConfig.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/localization/LocaleControllerState.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/state/GameState.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

LocaleController::LocaleController(GameState& owner, QL::IConfigsLoader& configsLoader,
                                   AbTestController& abTestController)
    : StateController(owner), _configsLoader(configsLoader) {
    // The system is a single instance that may outlive the test controller, so the override holds
    // a weak pointer beside the reference and gives the id back unchanged once the controller is
    // gone.
    LocalizationSystem::Instance().Initialize(
        {.LogCallback = LogInitializer::LogCallback(RerorodLogTag::Locale),
         .LogExceptionCallback = LogInitializer::LogExceptionCallback(),
         .AbTestOverrideLocaleIdFunc =
             [&abTestController, life = abTestController.weak_from_this()](const std::string& stringId) {
                 if (life.expired()) return stringId;
                 const std::string id = abTestController.TryOverrideLocaleId(stringId);
                 // The test may name one that is missing.
                 return LocalizationSystem::Instance().CanTranslate(id) ? id : stringId;
             }});
}
LocaleController::~LocaleController() = default;

Engine::SystemLanguage LocaleController::CurrentLocale() const {
    return LocalizationSystem::Instance().CurrentLocale();
}

void LocaleController::SetCurrentLocale(Engine::SystemLanguage language) {
    // Read before the state is overwritten, since the event reports both languages.
    const Engine::SystemLanguage previous = _state->CurrentLocale;
    // Unknown becomes the default language here, not the device's, because it is fixed before the
    // system sees it.
    _state->CurrentLocale = LocaleUtils::FixLanguage(language);
    LocalizationSystem::Instance().SetCurrentLocale(_state->CurrentLocale);
    TryRefreshConfig();
    // Listeners such as the text components translate again at once, so the new texts must be in
    // place before this.
    QL::EventManager::Fire(SettingsLanguageChanged{_state->CurrentLocale, previous});
    Owner.Save(false);
}

std::string LocaleController::CurrentLocaleCode() const {
    return LocaleUtils::SystemLanguageToLocaleCode(CurrentLocale());
}

bool LocaleController::CanTranslate(const std::string& stringId) const {
    return LocalizationSystem::Instance().CanTranslate(stringId);
}

std::string LocaleController::Translate(const std::string& stringId) const {
    return LocalizationSystem::Instance().Translate(stringId);
}

std::string LocaleController::TranslateWithFallback(const std::vector<std::string>& stringIds) const {
    return LocalizationSystem::Instance().TranslateWithFallback(stringIds);
}

void LocaleController::PostLoad() {
    StateController::PostLoad();
    // A saved Unknown makes the system take the device's language. The state itself is not
    // changed, so this is decided anew at the next load.
    LocalizationSystem::Instance().SetCurrentLocale(_state->CurrentLocale);
    TryRefreshConfig();
}

void LocaleController::TryRefreshConfig() {
    if (!Configs::Current().EnableLocales) return;
    LocalizationSystem& system = LocalizationSystem::Instance();
    const auto config = _configsLoader.GetLatest<LocaleConfig>(system.CurrentLocaleString());
    // When locales are off or no config is found, the table that the system has stays in use.
    if (config) system.UpdateLocaleTranslations(config->Translations);
}

}  // namespace Rerorod
