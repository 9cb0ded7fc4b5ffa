/*
 * Runs the clock and the life of a level. StartLevel sets the clock and loads the scene, TakeLife
 * charges once the scene is open, and FinishLevel returns the life after a win before it passes
 * the result to the progress controller.
 */
#include "game/core/levels/LevelProcessor.h"

#include "game/basics/RerorodLogTag.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/loading/SceneController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "ql/log/Log.h"

namespace Rerorod {

bool BaseLevelProcessor::ContinueOnWin(const LevelId& level) const {
    return LevelId::CheckLevelValid(level, true) && IsContinueUnlocked();
}

bool BaseLevelProcessor::CanStartLevel() const {
    return _state.EnergyController->CanStartLevel();
}

void BaseLevelProcessor::StartLevel(const LevelId&, const CustomLoadingData&) {
    _startLevelTime = _state.TimeController->InterpolatedTime();
    _levelTime = {};
}

void BaseLevelProcessor::FinishLevel(const LevelId& levelId, LevelFinishReason finishReason) {
    StopClock();
    const UnsaveGroup group = _state.BeginGroupSave();
    // The exchange clears the flag whatever the reason, so a life comes back once at most and a
    // loss leaves nothing over for the next level.
    if (std::exchange(_hasSpentLife, false) && finishReason == LevelFinishReason::LevelWon)
        _state.EnergyController->AddEnergyAmount(EnergyController::LevelFailCost, false, !_hadOverLimitLives);
    _state.ProgressController->FinishLevel(levelId, finishReason);
}

/// Time may have brought it back already.
bool BaseLevelProcessor::IsLifeAtStake() const {
    // With lives full again a win has nothing to add, unless the spent one lay above the maximum.
    return _hasSpentLife && (_hadOverLimitLives || !_state.EnergyController->IsMaxEnergy());
}

void BaseLevelProcessor::ReturnFromLevel() {
    StopClock();
    OrvantaContext::Instance().LoadingService->GoToStart();
}

void BaseLevelProcessor::GoToMetaScene(const std::any& parameters) {
    StopClock();
    if (!parameters.has_value())
        QL::Log::TraceError(RerorodLogTag::State,
                            "NormalLevelProcessor.GoToMetaScene: no valid level is set");
}

void BaseLevelProcessor::StopClock() {
    // Counts from the same start at each call, so the latest call decides.
    _levelTime = _state.TimeController->InterpolatedTime() - _startLevelTime;
}

void NormalLevelProcessor::StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) {
    BaseLevelProcessor::StartLevel(levelId, loadingData);
    // Settled at the start: endless lives that run out during loading still leave this level free.
    _isFree = _state.EnergyController->IsEndlessEnergy();
    OrvantaContext::Instance().LoadingService->LoadScene(
        GameState::Instance().SceneController->GetLevelScene().Value, loadingData);
}

void NormalLevelProcessor::TakeLife() {
    _hasSpentLife = !_isFree && _state.EnergyController->TrySpendEnergy();
    // Read after the spending. With a maximum of 5, going from 6 to 5 is still full, so the life
    // lay above the limit; going from 5 to 4 is not.
    _hadOverLimitLives = _state.EnergyController->IsMaxEnergy();
}

// TakeLife is not overridden, so no life is ever marked as spent here and the finish returns none.
void CrosswordsLevelProcessor::StartLevel(const LevelId& levelId, const CustomLoadingData& loadingData) {
    BaseLevelProcessor::StartLevel(levelId, loadingData);
    OrvantaContext::Instance().LoadingService->LoadScene(
        GameState::Instance().SceneController->GetCrosswordsLevelScene().Value, loadingData);
}

}  // namespace Rerorod
