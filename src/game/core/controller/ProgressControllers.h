#pragma once

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

/// Levels won, episodes, upgrades, and what belongs to prestige rounds. Where a controller has no operations
/// yet, it keeps its record through loads and saves, and nothing more.
namespace Rerorod {

class CurrencyController;
class OrvantaContext;
class PlayerInfoController;
class ProgressController;
class TimeController;

struct LocalProgressControllerState;
struct PrestigeLeaderboardState;
struct ProgressControllerState;
struct UpgradesControllerState;

class ProgressController : public StateController<ProgressControllerState, LocalProgressControllerState> {
public:
    ProgressController(GameState& owner, OrvantaContext&);
    ~ProgressController() override;

    int32_t FinishedRegularLevelsCount() const;
    bool IsPrestigeRunning() const;
    /// 0 before the first round.
    int32_t PrestigeRoundIndex() const;
    /// All levels won since the first prestige round began: each round repeats the regular ones.
    int32_t TotalPrestigeLevels() const;
    static int32_t GetTotalPrestigeLevels(int32_t finishedRegularLevels, int32_t prestigeRoundIndex,
                                          int32_t finishedPrestigeLevels);
};

class UpgradesController : public StateController<UpgradesControllerState> {
public:
    explicit UpgradesController(GameState& owner);
    ~UpgradesController() override;
};

class PrestigeLeaderboardController : public StateController<PrestigeLeaderboardState> {
public:
    PrestigeLeaderboardController(GameState& owner, TimeController&, ProgressController&, CurrencyController&,
                                  QL::IConfigsLoader&, PlayerInfoController&);
    ~PrestigeLeaderboardController() override;
};

class SkillCheckController : public StateController<BaseState> {
public:
    SkillCheckController(GameState& owner, OrvantaContext&);
    ~SkillCheckController() override;
};

}  // namespace Rerorod
