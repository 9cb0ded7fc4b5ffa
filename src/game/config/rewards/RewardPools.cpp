#include "game/config/rewards/RewardPools.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(WeightedRewardItemInfo, "Rerorod.Core.Config.WeightedRewardItemInfo") {
    type.config("weighted_reward_item");
    type.base<RewardItemInfo>();
    type.member("Weight", &WeightedRewardItemInfo::Weight).config("weight");
}

DESCRIBE(SingleRewardPool, "Rerorod.Core.Config.SingleRewardPool") {
    type.config("reward_pool");
    type.member("Index", &SingleRewardPool::Index).config("index", {.mode = AlwaysUseDefaultValue});
    type.member("Rewards", &SingleRewardPool::Rewards).config("reward");
}

DESCRIBE(MultipleRewardPool, "Rerorod.Core.Config.MultipleRewardPool") {
    type.config("pool");
    type.base<SingleRewardPool>();
    type.member("RewardCount", &MultipleRewardPool::RewardCount).config("reward_count");
}

const WeightedRewardItemInfo* SingleRewardPool::GetRandomReward(
    const std::vector<WeightedRewardItemInfo>& rewardPool, const std::vector<RewardItemInfo>& skipList) {
    if (rewardPool.empty()) return nullptr;
    float sum = 0;
    for (const WeightedRewardItemInfo& reward : rewardPool) sum += static_cast<float>(reward.Weight);

    constexpr int Attempts = 10;
    const WeightedRewardItemInfo* skipped = nullptr;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        const float drawn = Runtime::Random::Shared().Range(0, sum);
        float total = 0;
        for (const WeightedRewardItemInfo& reward : rewardPool) {
            total += static_cast<float>(reward.Weight);
            if (total < drawn) continue;
            if (!IsRewardListContainsSameTypeItem(skipList, reward)) return &reward;
            skipped = &reward;
        }
    }
    if (!skipped) {
        QL::Log::TraceError(RerorodLogTag::Gameplay,
                            "RewardPool.GetRandomReward: Unexpected scenario. Can't get random reward");
    }
    return skipped;
}

bool SingleRewardPool::IsRewardListContainsSameTypeItem(const std::vector<RewardItemInfo>& skipList,
                                                        const RewardItemInfo& item) {
    return item.Type != RewardItemType::Unknown &&
           std::any_of(skipList.begin(), skipList.end(),
                       [&item](const RewardItemInfo& taken) { return taken.IsEqualType(item); });
}

std::vector<RewardItemInfo> MultipleRewardPool::GetRewards() const {
    std::vector<WeightedRewardItemInfo> left = Rewards;
    std::vector<RewardItemInfo> drawn;
    for (int64_t i = std::min<int64_t>(RewardCount, std::ssize(Rewards)); i > 0; --i) {
        const WeightedRewardItemInfo* reward = GetRandomReward(left, drawn);
        if (!reward) continue;
        drawn.push_back(*reward);
        left.erase(left.begin() + (reward - left.data()));
    }
    return drawn;
}

}  // namespace Rerorod
