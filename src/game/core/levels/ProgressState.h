#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

/// How far the player has come: levels, episodes and prestige rounds.
namespace Rerorod {

struct EpisodeState {
    int32_t LevelIndex = 0;  // levels finished inside the episode
    bool IsCompleted = false;
    bool IsStarted = false;
    int32_t OpenOrder = 0;
    int32_t TotalLevelCount = 0;

    int32_t CompletedLevelsCount() const { return LevelIndex + IsCompleted; }
};

using EpisodeStates = Runtime::OrderedMap<std::string, EpisodeState>;

struct PrestigeState : BaseState {
    std::optional<std::string> CurrentEpisode;
    EpisodeStates Episodes;
    bool IsPrestigeRunning = false;
    int32_t TotalPrestigeLevelsCompleted = 0;  // over all rounds
    int32_t CurrentPrestigeRoundLevelIndex = 0;
    int32_t PrestigeRoundIndex = 0;
};

/// Regular play and prestige rounds have episodes of their own. The active ones are those of what the player
/// is playing now.
struct ProgressControllerState : BaseState {
    int32_t CfgVer() const override { return 1; }
    void PostLoad() override { RestoreFinishedEpisodes(); }

    std::optional<std::string>& CurrentTypeCurrentEpisode() {
        return PrestigeState.IsPrestigeRunning ? PrestigeState.CurrentEpisode : CurrentEpisode;
    }
    EpisodeStates& ActiveEpisodesState() {
        return PrestigeState.IsPrestigeRunning ? PrestigeState.Episodes : Episodes;
    }
    /// Null when there is none of that name. Linear content is that of regular play.
    EpisodeState* GetEpisodeState(const std::string& episodeName, bool forceLinearContent);

    int32_t FinishedRegularLevelsCount() const { return CurrentLevelIndex; }
    int32_t FinishedPrestigeLevelsCount() const { return PrestigeState.TotalPrestigeLevelsCompleted; }
    void CountLevelAttempt(bool win);
    void RestoreFinishedEpisodes();

    int32_t CurrentLevelIndex = 0;
    Rerorod::PrestigeState PrestigeState;
    std::optional<std::string> CurrentEpisode;
    std::vector<std::string> FinishedEpisodes;  // the completed ones of the active episodes; not saved
    EpisodeStates Episodes;
    bool HasNewEpisodeToken = false;
    int32_t LevelTryAttempts = 0;      // lost since the last win
    int32_t LastLevelTryAttempts = 0;  // lost before the last win
    LevelLimitType LastLoseReason = LevelLimitType::Unknown;
    Runtime::DateTime LinearContentLockEndTime;
    bool CanSkipNextLock = false;
    std::optional<std::string> UnlockingEpisodeName;
    /// Tries by LevelId::ToString(), which is the same for a phrase and a crossword in one place of regular
    /// play: a LevelId read back from the save would no longer tell which of them it was.
    Runtime::OrderedMap<std::string, int32_t> UnfinishedLevels;
};

struct LocalProgressControllerState : BaseState {
    std::vector<std::string> ShownEpisodesAttentions;
};

struct PrestigeLevelControllerState : BaseState {
    Runtime::OrderedMap<std::string, LevelId> PrestigeLevels;  // by episode
    Runtime::OrderedSet<std::string> ShownEpisodes;
};

/// The variant that the player chose for one thing to improve.
struct ImprovementItemState {
    std::string Name;
    std::string SelectedVariant;
    std::vector<std::string> BoughtPremiumVariants;

    std::string ToString() const { return Name + " " + SelectedVariant; }
};

}  // namespace Rerorod
