#include "game/config/rewards/RewardPackInfo.h"

#include "game/config/rewards/RewardItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardPackInfo, "Rerorod.Core.Config.RewardPackInfo") {
    type.config("reward_pack");
    type.member("Name", &RewardPackInfo::Name).config("name");
    type.member("Rewards", &RewardPackInfo::Rewards).config("reward", {.parent = "rewards"});
}

const std::vector<std::shared_ptr<RewardItem>>& RewardPackInfo::RewardItems() const {
    if (_rewardItems.empty()) _rewardItems = ConvertRewardInfosToRewardItems(Rewards, "shop");
    return _rewardItems;
}

int32_t RewardPackInfo::SoftCurrencyCount() const {
    for (const std::shared_ptr<RewardItem>& item : RewardItems()) {
        if (item->CurrencyType == CurrencyType::Soft) return item->Value();
    }
    return 0;
}

std::vector<RewardItemInfo> RewardPackInfo::Boosters() const {
    std::vector<RewardItemInfo> boosters = Rewards;
    std::erase_if(boosters, [](const RewardItemInfo& reward) {
        return reward.Type != RewardItemType::Booster && reward.Type != RewardItemType::EndlessBooster;
    });
    return boosters;
}

bool RewardPackInfo::IsSoftRewardPack() const {
    return SoftCurrencyCount() >= 1 && Boosters().empty();
}

}  // namespace Rerorod
