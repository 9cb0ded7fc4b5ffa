#include "game/config/rewards/RewardsListExtensions.h"

#include "game/basics/enums/EnumFactories.h"

namespace Rerorod {

const RewardItemInfo* GetRewardItem(const std::vector<RewardItemInfo>& items, RewardItemType type,
                                    std::optional<std::string_view> name) {
    for (const RewardItemInfo& item : items) {
        if (item.Type == type && (!name || item.Name == *name)) return &item;
    }
    return nullptr;
}

const RewardItemInfo* GetRewardItem(const std::vector<RewardItemInfo>& items, CurrencyType currencyType) {
    return GetRewardItem(items, RewardItemType::Currency, QL::ConvertToString(currencyType));
}

std::vector<RewardItemInfo>& MutableSum(std::vector<RewardItemInfo>& items, const RewardItemInfo& item) {
    if (item.Value == 0 && item.Duration.IsZero()) return items;
    for (RewardItemInfo& present : items) {
        if (!present.IsEqualType(item)) continue;
        present.Append(item);
        return items;
    }
    items.push_back(item);
    return items;
}

std::vector<RewardItemInfo> SumRewards(std::vector<RewardItemInfo> items, const RewardItemInfo& item) {
    MutableSum(items, item);
    return items;
}

std::vector<RewardItemInfo> SumRewards(std::vector<RewardItemInfo> items,
                                       const std::vector<RewardItemInfo>& otherItems) {
    for (const RewardItemInfo& item : otherItems) MutableSum(items, item);
    return items;
}

std::vector<RewardItemInfo> MultiplyRewards(std::vector<RewardItemInfo> items, int32_t multiplier) {
    for (RewardItemInfo& item : items) item.Multiply(multiplier);
    return items;
}

}  // namespace Rerorod
