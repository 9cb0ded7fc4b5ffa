#pragma once

#include <vector>

#include "game/basics/ActiveBoosterInfo.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class ILevelProcessor;
enum class RandomBoosterUsage : int32_t;
struct LevelStarted;
struct LoadFailed;
struct Tarvelgame_LevelStart;
struct UpdateProgress;

/// Knows which level is being played, and with which boosters. Every start and every finish passes through
/// here; what differs between phrases and crosswords is left to the processor of the level's type. Nothing of
/// it is saved: after a restart no level is current.
class LevelController : public StateController<BaseState> {
public:
    explicit LevelController(GameState& owner);
    ~LevelController() override;

    /// From a level's start through its result windows; empty on the main screen.
    LevelId CurLevelId;
    /// The level that was won last.
    LevelId PrevLevelId;
    /// One entry for each type at most. The finish empties it.
    std::vector<ActiveBoosterInfo> ActiveBoosters;

    bool CanStartLevel(const LevelId& level) const;
    /// Begins to load the level's scene. What the start costs is taken, and LevelStarted fired, once the
    /// level is open: one that never opens costs nothing.
    void StartLevel(const LevelStartParams& levelParams);
    /// Takes the boosters that the player chose from their stock, once the level's scene has loaded.
    void ProcessAllActivePreLevelBoosters();
    void FinishLevel(LevelFinishReason finishReason);
    /// Leads back to the main screen.
    void ReturnFromLevel();

    bool IsBoosterActive(BoosterType type) const;
    void SafeAddActiveBooster(BoosterType type, bool isPurchased);
    void RemoveBooster(BoosterType boosterType);

    /// Zero until the level has ended.
    Runtime::TimeSpan GetLevelTime() const;
    Runtime::DateTime GetStartLevelTime() const;

    /// The level has taken a life, which only a win brings back.
    bool IsLifeAtStake() const;
    bool ShouldWarnOnLeave(const LevelId& level) const;
    bool ShowLeaveWarning(const LevelId& level) const;
    bool CanContinueOnWin(const LevelId& level) const;

    /// Null, and a line in the log, when there is none.
    ILevelProcessor* GetLevelProcessor(const LevelId& level) const;
    ILevelProcessor* GetLevelProcessor(LevelHandlerType type) const;

    void Init() override;
    void Reset() override;

private:
    void OnUpdateProgress(const UpdateProgress& event);
    void OnLevelOpened(const Tarvelgame_LevelStart& event);
    void OnLoadFailed(const LoadFailed& event);
    RandomBoosterUsage ActivateAdBoosters();
    void ActivateReplayBoosters();
    void ActivateChosenBooster(BoosterType type);

    Runtime::OrderedMap<LevelHandlerType, std::shared_ptr<ILevelProcessor>> _processors;
    std::shared_ptr<LevelStarted> _opening;  // what will be told; null when no level is on its way
};

}  // namespace Rerorod
