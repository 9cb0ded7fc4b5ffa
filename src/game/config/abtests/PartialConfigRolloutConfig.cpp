#include "game/config/abtests/PartialConfigRolloutConfig.h"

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

}  // namespace Rerorod
