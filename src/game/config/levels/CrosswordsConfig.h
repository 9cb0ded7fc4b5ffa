#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/config/BaseConfig.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// The letters of a level's wheel, in upper case.
struct CrosswordsLettersInfo {
    std::string RawValue;
    std::u16string Letters;

    void OnAfterParsing();
};

/// A word and its place in the grid, whose rows and columns count from 1.
struct CrosswordsRidoInfo {
    std::string Text;
    int32_t Row = 0;
    int32_t Column = 0;
    CrosswordsRidoDirection Direction{};
    std::string RawOpenedLetters;        // "1,3"
    std::vector<int32_t> OpenedLetters;  // the same, counted from 0: what the player sees from the start

    /// In upper case.
    std::u16string Letters() const;
    // Where a letter stands, counted from 0
    int32_t ColumnOf(int32_t index) const;
    int32_t RowOf(int32_t index) const;

    void OnAfterParsing();
};

/// One crossword: a grid, the words in it, and the wheel of letters that the player forms them from.
struct CrosswordsLevelInfo {
    LevelId Id;
    int32_t LevelNumber = 0;  // its place in the document, counted from 1
    int32_t GridWidth = 0;
    int32_t GridHeight = 0;
    std::string Visual;
    Rerorod::DifficultyGrade DifficultyGrade = Rerorod::DifficultyGrade::Normal;
    CrosswordsLettersInfo LettersInfo;
    std::vector<CrosswordsRidoInfo> Words;
    std::vector<RewardItemInfo> RewardInfos;

    void OnAfterParsing();
};

/// The crosswords of the regular game, or of one prestige round, in the order of play.
struct CrosswordsConfig : BaseConfig {
    std::vector<CrosswordsLevelInfo> Levels;

    /// Levels that cannot be played are logged and left out.
    void OnAfterParsing();
};

}  // namespace Rerorod
