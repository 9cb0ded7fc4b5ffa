#include "game/config/rewards/RewardItem.h"

#include "game/basics/enums/EnumFactories.h"
#include "runtime/Format.h"

namespace Rerorod {

RewardItem::RewardItem(std::shared_ptr<RewardItemInfo> info) : ItemInfo(std::move(info)) {
    using enum Rerorod::RewardItemType;
    if (ItemInfo->Type == Booster || ItemInfo->Type == EndlessBooster)
        BoosterType = BoosterTypeFactory::Parse(Name(), Rerorod::BoosterType::None);
    if (ItemInfo->Type == Currency && !Name().empty())
        CurrencyType = CurrencyTypeFactory::Parse(Name(), Rerorod::CurrencyType::Unknown);
}

void RewardItem::OverrideValue(int32_t newValue) {
    ItemInfo = std::make_shared<RewardItemInfo>(*ItemInfo);
    ItemInfo->Value = newValue;
}

std::string RewardItem::ToString() const {
    return Runtime::Format("Reward: (type: '{0}', name: '{1}', value: '{2}')",
                           QL::ConvertToString(ItemInfo->Type), Name(), Value());
}

std::shared_ptr<RewardItem> ConvertRewardInfoToRewardItem(std::shared_ptr<RewardItemInfo> rewardItemInfo) {
    switch (rewardItemInfo->Type) {
        case RewardItemType::Booster:
            return std::make_shared<BoosterRewardItem>(rewardItemInfo);
        case RewardItemType::Currency:
            return std::make_shared<CurrencyRewardItem>(rewardItemInfo);
        case RewardItemType::Energy:
            return std::make_shared<EnergyRewardItem>(rewardItemInfo);
        case RewardItemType::EndlessEnergy:
            return std::make_shared<EndlessEnergyRewardItem>(rewardItemInfo);
        case RewardItemType::NoAds:
            return std::make_shared<NoAdsPackRewardItem>(rewardItemInfo);
        case RewardItemType::EndlessBooster:
            return std::make_shared<EndlessBoosterRewardItem>(rewardItemInfo);
        case RewardItemType::CascadeEvent:
            return std::make_shared<CascadeEventRewardItem>(rewardItemInfo);
        case RewardItemType::Tournament:
            return std::make_shared<TournamentRewardItem>(rewardItemInfo);
        default:
            return nullptr;
    }
}

std::vector<std::shared_ptr<RewardItem>> ConvertRewardInfosToRewardItems(
    const std::vector<RewardItemInfo>& rewardInfos, const std::string& source) {
    std::vector<std::shared_ptr<RewardItem>> items;
    for (const RewardItemInfo& info : rewardInfos) {
        const std::shared_ptr<RewardItem> item =
            ConvertRewardInfoToRewardItem(std::make_shared<RewardItemInfo>(info));
        if (!item) continue;
        item->Source = source;
        items.push_back(item);
    }
    return items;
}

}  // namespace Rerorod
