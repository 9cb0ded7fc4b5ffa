#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "game/config/ConditionalValue.h"

namespace Rerorod {

/// The variant of the level documents that the prestige rounds play for which the condition holds. Without a
/// condition it is for none.
struct PrestigeSettingsRoundInfo {
    std::optional<ConditionalValue> Condition;
    std::string Variant;
};

/// Which levels each prestige round plays: the first fitting entry decides.
struct PrestigeSettingsConfig : BaseConfig {
    std::vector<PrestigeSettingsRoundInfo> Rounds;
};

}  // namespace Rerorod
