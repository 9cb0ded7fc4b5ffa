#pragma once

#include <memory>

#include "game/basics/ids/LevelId.h"

namespace Rerorod {

struct CrosswordsLevelInfo;
struct LevelInfo;

/// A level together with its config, whichever kind it is of. It stays true when progress has moved on: in a
/// new prestige round the same id names another level.
struct PlayedLevel {
    static PlayedLevel Of(const LevelId& id);

    LevelId Id;
    // One of them, or neither when the config lacks the level
    std::shared_ptr<const LevelInfo> Phrase;
    std::shared_ptr<const CrosswordsLevelInfo> Crossword;

    bool IsCrossword() const { return Id.LevelType >= LevelHandlerType::CrosswordRegular; }
    DifficultyGrade Difficulty() const;
    /// What a win pays.
    int32_t Trophies() const;
};

}  // namespace Rerorod
