#include "game/kitchen/rules/TimeLevelTypeHandler.h"

#include <utility>

#include "game/config/boosters/BalanceInfo.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/LevelEvents.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

TimeLevelTypeHandler::TimeLevelTypeHandler(float levelTime, float visitorsBlockTime)
    : _levelTimer(levelTime), _spawnVisitorsBlockTime(visitorsBlockTime) {
    FireTimerStatus();
}

void TimeLevelTypeHandler::DeInit() {
    _levelTimer.reset();
    StopClockSound();
}

void TimeLevelTypeHandler::UpdateTimer(float seconds) {
    _levelTimer.emplace(seconds);
    if (seconds > 0) _isLevelActive = true;
}

float TimeLevelTypeHandler::FireTimerStatus() {
    if (!_levelTimer) return 0;
    const float left = SecondsLeft();
    QL::EventManager::Fire(LevelTypeProgress{LevelType::Time, std::to_string(static_cast<int32_t>(left)),
                                             left < 11, left < 5, _levelTimer->Interval, left});
    return left;
}

void TimeLevelTypeHandler::FrameUpdate() {
    if (!_levelTimer) return;
    const float left = FireTimerStatus();
    LetVisitorsIn(left);

    const bool isTicking = _isLevelActive && IsLevelBeingPlayed();
    if (isTicking && left > 0 && left <= StartClockSound)
        PlayClockSound();
    else
        StopClockSound();
    if (!isTicking || !_levelTimer->Tick(GameState::Instance().PauseController->CurDeltaTime())) return;

    _isLevelActive = false;
    UpdateTimer(0);
    FireStatus();
    if (SettleAtLimit()) QL::EventManager::Fire(LevelAttemptTimeLeft{});
}

/// Nobody comes shortly before the end, until time is added. Whom others keep out stays out.
void TimeLevelTypeHandler::LetVisitorsIn(float secondsLeft) {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    if (!visitors) return;
    if (secondsLeft >= _spawnVisitorsBlockTime) {
        if (std::exchange(_hasStoppedVisitors, false)) visitors->ResumeSpawnVisitor();
    } else if (visitors->SpawnActive()) {
        visitors->StopSpawnVisitor();
        _hasStoppedVisitors = true;
    }
}

static SoundId ClockSound() {
    return {"Clock", "Common"};
}

void TimeLevelTypeHandler::PlayClockSound() {
    if (!std::exchange(_clockSoundPlaying, true)) SoundHelper::PlayByIdInPool(ClockSound(), true);
}

void TimeLevelTypeHandler::StopClockSound() {
    if (std::exchange(_clockSoundPlaying, false)) SoundHelper::StopByIdInPool(ClockSound(), 0);
}

AdditionalTimeBoosterInfo TimeLevelTypeHandler::BoosterInfo() {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.AdditionalTimeBoosterInfo;
}

}  // namespace Rerorod
