#include "game/config/levels/PrestigeSettingsConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PrestigeSettingsRoundInfo, "Rerorod.Core.Config.PrestigeSettingsRoundInfo") {
    type.config("round");
    type.member("Condition", &PrestigeSettingsRoundInfo::Condition).config("condition");
    type.member("Variant", &PrestigeSettingsRoundInfo::Variant)
        .config("balance_variant", {.mode = Runtime::SerializationMode::AlwaysUseDefaultValue});
}

DESCRIBE(PrestigeSettingsConfig, "Rerorod.Core.Config.PrestigeSettingsConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"rounds"}});
    type.member("Rounds", &PrestigeSettingsConfig::Rounds).config("round", {.parent = "rounds"});
}

}  // namespace Rerorod
