#include "game/config/levels/GameLevelsConfig.h"

#include "game/basics/text/TextSpriteHelper.h"
#include "game/config/levels/LevelFaults.h"
#include "game/config/rewards/RewardItem.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

using Runtime::CustomValue;
using enum Runtime::SerializationMode;

DESCRIBE(PhraseItemInfo, "Rerorod.Core.Config.PhraseItemInfo") {
    type.config("phrase");
    type.member("Theme", &PhraseItemInfo::Theme).config("theme").note(CustomValue{"ThemeName"});
    type.member("PhraseRaw", &PhraseItemInfo::PhraseRaw)
        .config("phrase_raw")
        .note(CustomValue{"PhraseRawName"});
    type.member("PhraseCrypted", &PhraseItemInfo::PhraseCrypted)
        .config("phrase_crypted")
        .note(CustomValue{"PhraseCryptedName"});
    type.member("Author", &PhraseItemInfo::Author).config("author").note(CustomValue{"AuthorName"});
    type.member("Hint", &PhraseItemInfo::Hint).config("hint").note(CustomValue{"Hint"});
}

DESCRIBE(LevelTargetInfo, "Rerorod.Core.Config.LevelTargetInfo") {
    type.config("target");
    type.member("Type", &LevelTargetInfo::Type).config("type");
    type.member("Count", &LevelTargetInfo::Count).config("count");
}

DESCRIBE(LevelOrderInfo, "Rerorod.Core.Config.LevelOrderInfo") {
    type.config("order");
    type.member("Aliases", &LevelOrderInfo::Aliases).config("alias").note(CustomValue{"AliasName"});
}

DESCRIBE(LevelInfo, "Rerorod.Core.Config.LevelInfo") {
    const Runtime::ConfigOptions time{.format = "cmplx_s", .mode = TrySkipDefaultValue};
    const Runtime::ConfigOptions optional{.mode = TrySkipDefaultValue};
    type.config("level");
    type.member("LevelDifficulty", &LevelInfo::LevelDifficulty).config("level_difficulty_coeff", optional);
    type.member("Time", &LevelInfo::Time).config("time", time);
    type.member("Wait", &LevelInfo::Wait).config("wait", time);
    type.member("Spawn", &LevelInfo::Spawn).config("spawn", time);
    type.member("MinTips", &LevelInfo::MinTips).config("min_tips", optional);
    type.member("MaxTips", &LevelInfo::MaxTips).config("max_tips", optional);
    type.member("TargetInfo", &LevelInfo::TargetInfo).config("target");
    type.member("DifficultyGrade", &LevelInfo::DifficultyGrade).config("difficulty_grade", optional);
    type.member("Orders", &LevelInfo::Orders)
        .config("order", {.parent = "orders", .mode = TrySkipDefaultValue});
    type.member("Phrases", &LevelInfo::Phrases).config("phrase", {.parent = "phrases"});
    type.member("RewardInfos", &LevelInfo::RewardInfos)
        .config("reward", {.parent = "rewards", .mode = TrySkipDefaultValue});
}

DESCRIBE(LevelsInfo, "Rerorod.Core.Config.LevelsInfo") {
    type.member("Name", &LevelsInfo::Name).config("name");
    type.member("Levels", &LevelsInfo::Levels).config("level");
}

DESCRIBE(GameLevelsConfig, "Rerorod.Core.Config.GameLevelsConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"levels/level"}});
    type.member("KitchenLevelInfo", &GameLevelsConfig::KitchenLevelInfo).config("levels");
}

void LevelsInfo::OnAfterParsing() {
    DropUnplayableLevels(Levels);
}

bool LevelInfo::IsTipsEnabled() const {
    return MinTips > 0 || MaxTips > 0 || DifficultyGrade == Rerorod::DifficultyGrade::SuperHard;
}

std::vector<std::shared_ptr<RewardItem>> LevelInfo::RewardItems() const {
    return GetRewardItems(Id.LevelType == LevelHandlerType::Regular ? "level_win" : "live_ops");
}

std::vector<std::shared_ptr<RewardItem>> LevelInfo::GetRewardItems(const std::string& source) const {
    return ConvertRewardInfosToRewardItems(RewardInfos, source);
}

std::string LevelInfo::TargetIconMarkup() const {
    switch (TargetInfo ? TargetInfo->Type : LevelTarget::Unknown) {
        case LevelTarget::money:
            return TextSpriteHelper::GoalMoney;
        case LevelTarget::like:
            return TextSpriteHelper::GoalLike;
        case LevelTarget::dish:
            return TextSpriteHelper::GoalDish;
        default:
            return {};
    }
}

}  // namespace Rerorod
