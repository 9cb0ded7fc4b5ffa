#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// Arithmetic on lists of rewards. In a sum each kind of reward stands once, where it first came up.

/// The first of that type, and of that name when one is given. Null when there is none.
const RewardItemInfo* GetRewardItem(const std::vector<RewardItemInfo>& items, RewardItemType type,
                                    std::optional<std::string_view> name = {});
const RewardItemInfo* GetRewardItem(const std::vector<RewardItemInfo>& items, CurrencyType currencyType);

/// Adds to the list itself. A reward without an amount changes nothing.
std::vector<RewardItemInfo>& MutableSum(std::vector<RewardItemInfo>& items, const RewardItemInfo& item);
std::vector<RewardItemInfo> SumRewards(std::vector<RewardItemInfo> items, const RewardItemInfo& item);
std::vector<RewardItemInfo> SumRewards(std::vector<RewardItemInfo> items,
                                       const std::vector<RewardItemInfo>& otherItems);
std::vector<RewardItemInfo> MultiplyRewards(std::vector<RewardItemInfo> items, int32_t multiplier);

}  // namespace Rerorod
