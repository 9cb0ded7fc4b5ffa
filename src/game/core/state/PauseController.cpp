/*
 * The pause is a set of holders, so overlapping pauses end only with the last one. The chosen
 * speed is stored apart from it and applies again afterwards.
 */
#include "game/core/state/PauseController.h"

#include "engine/tasks/Clock.h"
#include "game/basics/RerorodLogTag.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

PauseController::PauseController(GameState& owner) : StateController(owner) {
    if (_instance)
        QL::Log::TraceError(RerorodLogTag::State, "Another instance of PauseController already exists!");
    _instance = this;
}

PauseController::~PauseController() {
    // An older controller that dies late must not clear the pointer to a newer one.
    if (_instance == this) _instance = nullptr;
}

float PauseController::CurDeltaTime() const {
    return Engine::Clock::Get().FrameTime * CurTimeScale();
}

void PauseController::PauseBy(const void* holder) {
    const bool wasPaused = IsPaused();
    // A holder that pauses twice is in the set once, so one UnpauseBy releases it.
    _pauseHolders.insert(holder);
    if (!wasPaused) QL::EventManager::Fire(OnPauseChanged{true});
}

void PauseController::UnpauseBy(const void* holder) {
    const bool wasPaused = IsPaused();
    _pauseHolders.erase(holder);
    if (wasPaused) QL::EventManager::Fire(OnPauseChanged{IsPaused()});
}

void PauseController::SpeedUp() {
    _curTimeScale = _curTimeScale == 1 ? TimeScaleStep : 1;
}

void PauseController::Reset() {
    StateController::Reset();
    Clear();
    _instance = nullptr;
}

}  // namespace Rerorod
