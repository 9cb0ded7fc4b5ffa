#pragma once

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

struct RewardItemInfoUtils {
    /// Coins, whatever their number.
    static bool IsSoftCurrencyInfo(const RewardItemInfo& reward) {
        return reward.Type == RewardItemType::Currency && reward.Name == "Soft";
    }
    /// The trophies of prestige rounds.
    static bool IsPrestigeCurrencyInfo(const RewardItemInfo& reward) {
        return reward.Type == RewardItemType::Currency && reward.Name == "Prestige";
    }
};

}  // namespace Rerorod
