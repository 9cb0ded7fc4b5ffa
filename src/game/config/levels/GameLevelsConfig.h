#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

struct RewardItem;

/// A saying that the player deciphers.
struct PhraseItemInfo {
    std::string Theme;
    std::string PhraseRaw;
    /// The same text with the marks that tell which letters are hidden at the start.
    std::string PhraseCrypted;
    std::string Author;
    std::string Hint;

    /// Without the hint.
    PhraseItemInfo Clone() const { return {Theme, PhraseRaw, PhraseCrypted, Author, {}}; }
    bool IsEqualType(const PhraseItemInfo& other) const {
        return Theme == other.Theme && PhraseRaw == other.PhraseRaw;
    }
};

/// What the player has to reach in a kitchen level.
struct LevelTargetInfo {
    LevelTarget Type = LevelTarget::money;
    int32_t Count = 0;
};

/// What one visitor of a kitchen level orders, by the names that the kitchen gives its dishes.
struct LevelOrderInfo {
    std::vector<std::string> Aliases;
};

/// One level. A phrase level plays the first of its phrases; a kitchen level uses the target, the orders and
/// the times instead.
struct LevelInfo {
    LevelId Id;  // not part of the document: whoever hands the level out may set it
    int32_t LevelDifficulty = 0;
    QL::TimeDelta Time;
    QL::TimeDelta Wait;
    QL::TimeDelta Spawn;
    float MinTips = 0;
    float MaxTips = 0;
    std::optional<LevelTargetInfo> TargetInfo;  // kitchen levels
    Rerorod::DifficultyGrade DifficultyGrade = Rerorod::DifficultyGrade::Normal;
    std::vector<LevelOrderInfo> Orders;
    std::vector<PhraseItemInfo> Phrases;
    std::vector<RewardItemInfo> RewardInfos;

    bool IsTipsEnabled() const;
    /// What a win pays. The rewards' source tells regular levels from all others.
    std::vector<std::shared_ptr<RewardItem>> RewardItems() const;
    std::vector<std::shared_ptr<RewardItem>> GetRewardItems(const std::string& source) const;
    /// The picture of the target, as texts show it; empty when the level has none.
    std::string TargetIconMarkup() const;
};

struct LevelsInfo {
    std::string Name;
    std::vector<LevelInfo> Levels;

    /// Levels that cannot be played are logged and left out.
    void OnAfterParsing();
};

/// The levels of one language, of one prestige round or of one kitchen, in the order of play: a level's place
/// in the list is its index.
struct GameLevelsConfig : BaseConfig {
    LevelsInfo KitchenLevelInfo;
};

}  // namespace Rerorod
