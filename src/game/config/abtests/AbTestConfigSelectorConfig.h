#pragma once

#include <string>
#include <vector>

#include "game/config/BaseConfig.h"

namespace Rerorod {

/// The variants for players who have paid: one while they play the kitchen in which they did, another one
/// afterwards. The country is a code, or "ALL" for those without an entry of their own.
struct PayerAbTestConfigSelectionInfo {
    std::string CountryCode;
    std::string CurrentRestaurantConfigVariant;
    std::string NextRestaurantConfigVariant;
};

/// The variant for device models that are known to freeze.
struct AnrDevicesConfigsInfo {
    std::vector<std::string> AffectedDevices;
    std::string ConfigVariant;
};

/// The variant for players whom certain campaigns brought. Their names are parted by ";".
struct UaCampaignInfo {
    std::string ValuesRaw;
    std::string ConfigVariant;
    int32_t MaxLevelProgress = 0;  // the campaign must have been known by this level, counted from 0
};

/// The variant for players of a country, or "ALL" others, to whom no other rule applies.
struct FallbackConfigsInfo {
    std::string CountryCode;
    std::string FallbackConfigVariant;
};

/// Which variant of the A/B tests' document a player gets. The rules are tried in this order.
struct AbTestConfigSelectorConfig : BaseConfig {
    std::vector<PayerAbTestConfigSelectionInfo> PayerSelectionInfo;
    Rerorod::AnrDevicesConfigsInfo AnrDevicesConfigsInfo;
    std::vector<UaCampaignInfo> AfCampaignInfos;
    std::vector<FallbackConfigsInfo> NonPayersConfigsInfo;
};

}  // namespace Rerorod
