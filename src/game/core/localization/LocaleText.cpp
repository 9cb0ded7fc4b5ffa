/*
 * Shows the translation of one fixed Id, looked up again whenever the base class updates the text.
 */
#include "game/core/localization/LocaleText.h"

#include "game/core/localization/LocalizationSystem.h"

namespace Rerorod {

DESCRIBE(LocaleText, "QL.Localization.Behaviours.LocaleText") {
    type.base<BaseLocaleText>();
    type.member("Id", &LocaleText::Id);
}

std::optional<std::string> LocaleText::MakeText() const {
    return LocalizationSystem::Instance().Translate(Id);
}

}  // namespace Rerorod
