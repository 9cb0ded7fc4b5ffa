#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct LocalProgressControllerState;
struct ProgressControllerState;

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

}  // namespace Rerorod
