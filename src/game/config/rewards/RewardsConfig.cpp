#include "game/config/rewards/RewardsConfig.h"

#include "game/config/rewards/RewardItem.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(DefaultReward, "Rerorod.Core.Config.DefaultReward") {
    type.config("reward");
    type.member("Rewards", &DefaultReward::Rewards).config("reward", {.parent = "rewards"});
}

DESCRIBE(LevelReward, "Rerorod.Core.Config.LevelReward") {
    type.config("level_reward");
    type.base<DefaultReward>();
}

DESCRIBE(DifficultyReward, "Rerorod.Core.Config.DifficultyReward") {
    type.config("difficulty_reward");
    type.base<DefaultReward>();
    type.member("DifficultyGrade", &DifficultyReward::DifficultyGrade).config("difficulty_grade");
}

DESCRIBE(PrestigeRewards, "Rerorod.Core.Config.PrestigeRewards") {
    type.config("prestige_reward");
    type.base<DefaultReward>();
    type.member("PrestigeRound", &PrestigeRewards::PrestigeRound).config("prestige_round");
}

DESCRIBE(RewardsConfig, "Rerorod.Core.Config.RewardsConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"level_reward", "prestige_reward"}});
    type.member("LevelReward", &RewardsConfig::LevelReward).config("level_reward");
    type.member("DifficultyRewards", &RewardsConfig::DifficultyRewards)
        .config("difficulty_reward", {.parent = "difficulty_rewards"});
    type.member("PrestigeReward", &RewardsConfig::PrestigeReward).config("prestige_reward");
}

DESCRIBE(CoinPackInfo, "Rerorod.Core.Config.CoinPackInfo") {
    type.config("pack");
    type.member("Value", &CoinPackInfo::Value).config("value");
}

DESCRIBE(SoftPackageInfo, "Rerorod.Core.Config.SoftPackageInfo") {
    type.config("soft_currency_package");
    type.member("Amount", &SoftPackageInfo::Amount).config("amount");
    type.member("Price", &SoftPackageInfo::Price).config("price", {.mode = AlwaysUseDefaultValue});
    type.member("Image", &SoftPackageInfo::Image).config("image");
}

std::vector<std::shared_ptr<RewardItem>> LevelReward::LevelFinishRewardItems() const {
    return ConvertRewardInfosToRewardItems(Rewards, "level_win");
}

std::vector<std::shared_ptr<RewardItem>> DifficultyReward::DifficultRewardItems() const {
    return ConvertRewardInfosToRewardItems(Rewards, "level_win");
}

}  // namespace Rerorod
