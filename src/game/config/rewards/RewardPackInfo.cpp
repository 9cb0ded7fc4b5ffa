#include "game/config/rewards/RewardPackInfo.h"

#include <algorithm>

#include "game/config/enums/EnumFactories.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardPackInfo, "Rerorod.Core.Config.RewardPackInfo")
{
    type.config("reward_pack");
    type.member("Name", &RewardPackInfo::Name).config("name");
    type.member("Rewards", &RewardPackInfo::Rewards).config("reward", {.parent = "rewards"});
}

int32_t RewardPackInfo::SoftCurrencyCount() const {
    for (const RewardItemInfo& reward : Rewards) {
        CurrencyType currency;
        if (reward.Type == RewardItemType::Currency &&
            CurrencyTypeFactory::TryParse(reward.Name, currency, CurrencyType::Unknown, true) &&
            currency == CurrencyType::Soft)
            return reward.Value;
    }
    return 0;
}

bool RewardPackInfo::IsSoftRewardPack() const {
    return SoftCurrencyCount() >= 1 &&
           std::none_of(Rewards.begin(), Rewards.end(), [](const RewardItemInfo& reward) {
               return reward.Type == RewardItemType::Booster || reward.Type == RewardItemType::EndlessBooster;
           });
}

}  // namespace Rerorod
