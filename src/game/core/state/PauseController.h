#pragma once

#include <unordered_set>

#include "game/core/state/StateController.h"

namespace Rerorod {

/// Stops the game's own timed logic while somebody asks for it, for example an open window. The engine runs
/// on: logic that wants to respect the pause takes its frame time and time scale from here. Testers can speed
/// it up.
class PauseController : public StateController<BaseState> {
public:
    static constexpr float TimeScaleStep = 10;

    /// The latest one; null when it was reset.
    static PauseController* Instance() { return _instance; }

    explicit PauseController(GameState& owner);
    ~PauseController() override;

    bool IsPaused() const { return !_pauseHolders.empty(); }
    /// 0 while paused.
    float CurTimeScale() const { return IsPaused() ? 0 : _curTimeScale; }
    /// Seconds of the last frame, 0 while paused.
    float CurDeltaTime() const;

    /// The pause lasts until the last of its holders gives it up. Each change fires OnPauseChanged, and so
    /// does whoever gives it up before the last.
    void PauseBy(const void* holder);
    void UnpauseBy(const void* holder);
    /// Ends the pause without an event.
    void Clear() { _pauseHolders.clear(); }

    /// Ten times as fast, or back to normal.
    void SpeedUp();

    void Reset() override;

private:
    static inline PauseController* _instance = nullptr;

    std::unordered_set<const void*> _pauseHolders;
    float _curTimeScale = 1;
};

}  // namespace Rerorod
