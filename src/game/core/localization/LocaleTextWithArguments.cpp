/*
 * Formats the text of Id with the stored arguments, and shows "///" as long as there are none.
 */
#include "game/core/localization/LocaleTextWithArguments.h"

namespace Rerorod {

DESCRIBE(LocaleTextWithArguments, "QL.Localization.Behaviours.LocaleTextWithArguments") {
    type.base<BaseLocaleText>();
    type.member("Id", &LocaleTextWithArguments::Id);
}

std::optional<std::string> LocaleTextWithArguments::MakeText() const {
    return _localizationArguments.empty() ? UnsetText : TranslateWith(Id, _localizationArguments);
}

}  // namespace Rerorod
