#include "game/core/levels/ProgressController.h"

#include "game/core/levels/ProgressState.h"

namespace Rerorod {

ProgressController::ProgressController(GameState& owner, OrvantaContext&) : StateController(owner) {}
ProgressController::~ProgressController() = default;

int32_t ProgressController::FinishedRegularLevelsCount() const {
    return _state->FinishedRegularLevelsCount();
}

bool ProgressController::IsPrestigeRunning() const {
    return _state->PrestigeState.IsPrestigeRunning;
}

int32_t ProgressController::PrestigeRoundIndex() const {
    return _state->PrestigeState.PrestigeRoundIndex;
}

int32_t ProgressController::TotalPrestigeLevels() const {
    return GetTotalPrestigeLevels(FinishedRegularLevelsCount(), PrestigeRoundIndex(),
                                  _state->FinishedPrestigeLevelsCount());
}

int32_t ProgressController::GetTotalPrestigeLevels(int32_t finishedRegularLevels, int32_t prestigeRoundIndex,
                                                   int32_t finishedPrestigeLevels) {
    return prestigeRoundIndex < 1 ? 0
                                  : finishedPrestigeLevels + finishedRegularLevels * (prestigeRoundIndex - 1);
}

}  // namespace Rerorod
