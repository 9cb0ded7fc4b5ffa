#pragma once

#include <string>
#include <vector>

#include "game/config/BaseConfig.h"

namespace Rerorod {

/// For players who have paid: one variant while they play the kitchen in which they did, another one
/// afterwards. The country is a code, or "ALL" for those without an entry of their own.
struct PayerAbTestConfigSelectionInfo {
    std::string CountryCode;
    std::string CurrentRestaurantConfigVariant;
    std::string NextRestaurantConfigVariant;
};

/// For device models that are known to freeze.
struct AnrDevicesConfigsInfo {
    std::vector<std::string> AffectedDevices;
    std::string ConfigVariant;
};

/// For players whom certain campaigns brought, told by names between ";".
struct UaCampaignInfo {
    std::string ValuesRaw;
    std::string ConfigVariant;
    int32_t MaxLevelProgress = 0;  // the campaign must have been known by this level, counted from 0
};

/// For everybody else in a country, or in "ALL" others.
struct FallbackConfigsInfo {
    std::string CountryCode;
    std::string FallbackConfigVariant;
};

/// Which variant of the configs a player gets; the groups are tried in this order.
struct AbTestConfigSelectorConfig : BaseConfig {
    std::vector<PayerAbTestConfigSelectionInfo> PayerSelectionInfo;
    Rerorod::AnrDevicesConfigsInfo AnrDevicesConfigsInfo;
    std::vector<UaCampaignInfo> AfCampaignInfos;
    std::vector<FallbackConfigsInfo> NonPayersConfigsInfo;
};

}  // namespace Rerorod
