/*
 * Carries the course of a level from its start through progress and limits to its finish, along
 * with the events of phrase and crossword levels. The structs hold copies of ids, texts and lists,
 * so they can outlive the objects that sent them; the letter item is the exception, a raw pointer
 * without ownership. Enum fields are value-initialised, which makes the value 0 their default.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/basics/ActiveBoosterInfo.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/LevelId.h"

/// Levels that are played, and the player's way through them.
namespace Rerorod {

class LetterItem;

// Unknown comes first and so has the value 0, which an event gets when its sender leaves the field
// unset.
enum class RandomBoosterUsage : int32_t { Unknown, No, Skipped, Applied };
// There is no neutral value here: a value-initialised reason reads as Visitors.
enum class LevelLoseReason : int32_t { Visitors, Time };

struct LevelStarted {
    LevelId CurLevelId;
    std::vector<ActiveBoosterInfo> ActiveBoosters;
    int32_t AttemptNumber = 0;
    Rerorod::RandomBoosterUsage RandomBoosterUsage{};
    std::vector<BoosterType> RecommendedBoosterTypes;
};
struct LevelFinished {
    LevelId CurLevelId;
    LevelFinishReason FinishReason{};
    int32_t AttemptCount = 0;
    int32_t PreviousPrestigeRoundLevel = 0;
    bool NewPrestigeRoundStarted = false;
};
struct UpdateProgress {
    LevelId NextLevel;
};
struct ProgressLocked {
    std::string RestaurantName;
};
struct EpisodeChanged {
    std::string PreviousEpisode;
    std::string NewEpisode;
};
struct PrestigeModeRoundStarted {};
struct PrestigeLevelChanged {
    LevelId Level;
};
struct LevelLastChanceBoosterUsed {
    LevelLimitType LimitType{};
    Rerorod::BoosterType BoosterType{};
};
struct LevelAttemptTimeLeft {};
struct LevelAttemptVisitorsLeft {};
struct LevelTypeProgress {
    LevelType Type{};
    std::string InfoToDisplay;
    bool CloseToEnd = false;
    bool RestaurantClosed = false;
    // Starts at 0, so whoever shows CurValue as a share of it has to rule out 0 before dividing.
    float MaxValue = 0;
    float CurValue = 0;
};
struct LevelTargetProgressChanged {
    int32_t Progress = 0;
};
struct LevelOrdersAmountChanged {
    int32_t OrdersLeft = 0;
};

// Phrase levels
struct Tarvelgame_LevelStart {};
struct TarvelgameOnRevive {};
struct Tarvelgame_DisableBooster {
    bool IsBoosterDisabled = false;
};
struct Tarvelgame_DisableMistackes {};
struct Tarvelgame_DisablePauseButton {
    bool IsDisabled = false;
};
struct Tarvelgame_WrongLetter {};
struct Tarvelgame_AddTutorialBooster {};
struct LetterRevealed {
    Rerorod::LetterItem* LetterItem = nullptr;
};

// Crossword levels
/// A crossword's word, as far as it is there.
struct CrosswordsRidoMoment {
    std::string Rido;
};
// The crossword events differ in type alone; the word comes from their shared base.
struct CrosswordsRidoUpdated : CrosswordsRidoMoment {};
struct CrosswordsRidoOpenStarted : CrosswordsRidoMoment {};
struct CrosswordsRidoOpened : CrosswordsRidoMoment {};
struct CrosswordsWrongRidoOpened : CrosswordsRidoMoment {};

}  // namespace Rerorod
