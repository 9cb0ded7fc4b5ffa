#include "game/config/abtests/PartialConfigRolloutConfig.h"

#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PartialConfigRolloutConfig, "Rerorod.Core.Controller.PartialConfigRolloutConfig") {
    type.config("root");
    // With the usual two decimals, a share of less than half a per cent would be none.
    type.member("RolloutPart", &PartialConfigRolloutConfig::RolloutPart)
        .config("rollout_part", {.format = "6"});
    type.member("RawRolloutCountries", &PartialConfigRolloutConfig::RawRolloutCountries)
        .config("rollout_countries");
}

void PartialConfigRolloutConfig::OnAfterParsing() {
    // Per cents would give a trial to everybody.
    if (RolloutPart > 1) QL::UnreadableValues::AddFault("rollout_part must not be more than 1");
}

}  // namespace Rerorod
