#pragma once

#include <string>

#include "game/config/BaseConfig.h"

namespace Rerorod {

/// Which players get the next configs before all others.
struct PartialConfigRolloutConfig : BaseConfig {
    /// The share of all devices, 0 to 1.
    float RolloutPart = 0;
    /// Country codes; empty for all countries.
    std::string RawRolloutCountries;

    void OnAfterParsing();
};

}  // namespace Rerorod
