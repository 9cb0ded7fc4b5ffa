#include "game/config/localization/LocaleConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LocaleStringInfo, "Rerorod.KelvaroConfigs.Config.Common.LocaleStringInfo") {
    type.config("locale");
    type.member("LocaleId", &LocaleStringInfo::LocaleId).config("id");
    type.member("LocaleText", &LocaleStringInfo::LocaleText).config("text");
}

DESCRIBE(LocaleStringRootInfo, "Rerorod.KelvaroConfigs.Config.Common.LocaleStringRootInfo") {
    type.member("LocaleStringInfos", &LocaleStringRootInfo::LocaleStringInfos).config("locale");
}

DESCRIBE(LocaleConfig, "Rerorod.KelvaroConfigs.Config.Common.LocaleConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"locales/locale"}});
    type.member("LocaleStringRootInfo", &LocaleConfig::LocaleStringRootInfo).config("locales");
}

void LocaleConfig::OnAfterParsing() {
    for (const LocaleStringInfo& info : LocaleStringRootInfo.LocaleStringInfos)
        Translations.Set(info.LocaleId, info.LocaleText);
}

}  // namespace Rerorod
