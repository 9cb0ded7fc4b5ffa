#pragma once

#include <optional>

#include "game/kitchen/rules/BaseLevelTypeHandler.h"
#include "ql/core/CustomTimer.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct AdditionalTimeBoosterInfo;

/// The level's clock. It stands still while the game is paused, lets nobody in shortly before the end, and
/// ticks aloud in the last seconds.
class TimeLevelTypeHandler : public BaseLevelTypeHandler {
public:
    static constexpr float StartClockSound = 10;

    /// Seconds
    TimeLevelTypeHandler(float levelTime, float visitorsBlockTime);

    QL::TimeDelta LevelTimeLeft() const { return QL::TimeDelta::FromSec(SecondsLeft()); }
    /// A new clock; one with time on it opens a level again whose time was up.
    void UpdateTimer(float seconds);
    /// Gives the seconds that are left. After DeInit there are none, and nothing is reported.
    float FireTimerStatus();

    // Each does nothing when it is so already.
    void PlayClockSound();
    void StopClockSound();

    /// What the balance says about the booster that adds time.
    static AdditionalTimeBoosterInfo BoosterInfo();

    void DeInit() override;
    void FrameUpdate() override;
    void GoOn() override { _isLevelActive = true; }
    void FireStatus() override { FireTimerStatus(); }
    bool IsLevelActive() const override { return _isLevelActive; }
    void LoseByTarget() override { UpdateTimer(0); }

private:
    void LetVisitorsIn(float secondsLeft);
    float SecondsLeft() const { return _levelTimer ? _levelTimer->Interval - _levelTimer->Timer : 0; }

    std::optional<QL::CustomTimer> _levelTimer;
    const float _spawnVisitorsBlockTime;
    bool _hasStoppedVisitors = false;
    bool _clockSoundPlaying = false;
    bool _isLevelActive = true;
};

}  // namespace Rerorod
