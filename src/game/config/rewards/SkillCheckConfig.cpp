#include "game/config/rewards/SkillCheckConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(SkillCheckReward, "Rerorod.Core.Config.SkillCheckReward") {
    type.config("reward");
    type.member("Position", &SkillCheckReward::Position).config("position");
    type.member("MultValue", &SkillCheckReward::MultValue).config("mult_value");
}

DESCRIBE(MultiplicationInfo, "Rerorod.Core.Config.MultiplicationInfo") {
    type.member("MinCoinsForMult", &MultiplicationInfo::MinCoinsForMult)
        .config("min_coins_for_mult", {.mode = AlwaysUseDefaultValue});
    type.member("StartLevel", &MultiplicationInfo::StartLevel)
        .config("start_level", {.mode = AlwaysUseDefaultValue});
    type.member("MultiplicationRewards", &MultiplicationInfo::MultiplicationRewards).config("reward");
}

DESCRIBE(SkillCheckConfig, "Rerorod.Core.Config.SkillCheckConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"multiplication_rewards/multiplication"}});
    type.member("MultiplicationInfos", &SkillCheckConfig::MultiplicationInfos)
        .config("multiplication", {.parent = "multiplication_rewards"});
}

DESCRIBE(MultiplicationInfoVisual, "Rerorod.Core.Config.MultiplicationInfoVisual") {
    type.config("visual");
    type.member("AccuracyGameVisualType", &MultiplicationInfoVisual::AccuracyGameVisualType).config("type");
}

}  // namespace Rerorod
