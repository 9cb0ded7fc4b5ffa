#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
class PrestigeController;
struct LevelStarted;
struct LocalProgressControllerState;
struct ProgressControllerState;

/// Knows where the player stands: which level comes next, how many are finished, how often the present one
/// was tried. The regular levels come first; when none is left, the prestige rounds go on without end. It
/// announces every finish with LevelFinished, and every step forward with UpdateProgress.
class ProgressController : public StateController<ProgressControllerState, LocalProgressControllerState> {
public:
    /// The kitchen of the regular levels.
    static constexpr const char* RidoRestaurant = "Rido";

    ProgressController(GameState& owner, OrvantaContext& context);
    ~ProgressController() override;

    const std::unique_ptr<Rerorod::PrestigeController> PrestigeController;

    // What the main screen wants to know when the player comes back to it. Not saved.
    bool MovedFromLevel = false;
    LevelFinishReason LastLevelFinishReason = LevelFinishReason::None;

    /// The level to play next. After the last regular one, and before the prestige rounds have begun, it lies
    /// beyond the list.
    LevelId CurrentLevelId() const;
    /// The next regular level.
    LevelId MaxProgressLevel() const;

    void RegisterLevelAttempt(const LevelId& level);
    /// Starts of the level since it was last won.
    int32_t GetLevelTryCount(const LevelId& level) const;
    void CountLevelAttempt(bool win);
    /// Levels lost or left since the last win, and before it.
    int32_t LevelTryAttempts() const;
    int32_t LastLevelTryAttempts() const;
    int32_t MinimalLevelAttemptsForBoosterRecommendation() const;
    void FinishLevel(const LevelId& levelId, LevelFinishReason reason);

    int32_t FinishedRegularLevelsCount() const;
    int32_t FinishedPrestigeLevelsCount() const;
    int32_t FinishedCurrentTypeLevelsCount() const;
    int32_t TotalCompletedLevelsCount() const;
    int32_t TotalLevels() const { return FinishedRegularLevelsCount() + TotalPrestigeLevels(); }
    int32_t DayCount() const { return FinishedRegularLevelsCount() + 1; }

    void StartPrestige();
    bool IsPrestigeRunning() const;
    /// 0 before the first round.
    int32_t PrestigeRound() const;
    int32_t PrestigeTrophiesReward() const;
    /// All levels won since the first prestige round began: each round repeats the regular ones.
    int32_t TotalPrestigeLevels() const;
    static int32_t GetTotalPrestigeLevels(int32_t finishedRegularLevels, int32_t prestigeRoundIndex,
                                          int32_t finishedPrestigeLevels);

    // Episodes are kitchens that are played one after the other. Only saves of kitchen games have records of
    // them. An empty name stands for none.
    KitchenId CurrentEpisode() const { return {RidoRestaurant}; }
    std::vector<std::string> RestaurantsList() const { return {RidoRestaurant}; }
    const std::vector<std::string>& FinishedEpisodes() const;
    int32_t FinishedEpisodesCount() const { return static_cast<int32_t>(FinishedEpisodes().size()); }
    bool HasUnlockToken() const;
    std::string GetCurrentEpisode() const;
    std::string GetNextEpisodeName(const std::string& currentEpisode) const;
    LevelId GetCurrentEpisodeLevel(const std::string& episodeName) const;
    bool IsEpisodeCompleted(const std::string& episodeName, bool forceLinearContent) const;
    bool IsAllEpisodesCompleted(bool forceCheckOnLinearProgress) const;
    void TryMarkEpisodeAsStarted(const std::string& episodeName);
    int32_t GetLevelsCountInEpisode(const std::string& episode) const;
    int32_t GetGlobalIndexForCurrentEpisodeLevel(int32_t levelIndex) const;
    bool IsOnLastLevelOfEpisode() const;

    void Cheat_SetLevel(const LevelId& level);

    void Load(std::shared_ptr<BaseState> state) override;
    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;

private:
    void OnLevelStarted(const LevelStarted&) { MovedFromLevel = true; }
    void AdvanceLevel(const LevelId& levelId);
    bool TryStartNewPrestigeRound();
    void ReportLevelToCrashLogger() const;
};

}  // namespace Rerorod
