#include "game/config/abtests/PartialConfigRolloutConfig.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PartialConfigRolloutConfig, "Rerorod.Core.Controller.PartialConfigRolloutConfig")
{
    type.config("root");
    type.member("RolloutPart", &PartialConfigRolloutConfig::RolloutPart).config("rollout_part");
    type.member("RawRolloutCountries", &PartialConfigRolloutConfig::RawRolloutCountries)
        .config("rollout_countries");
}

}  // namespace Rerorod
