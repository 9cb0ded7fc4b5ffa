/*
 * Holds the player's sound and music switches, and gives the other player controllers their
 * constructors. A change to a switch takes three steps: the value goes into the local state, an
 * event announces it, and the owner saves the local part.
 */
#include "game/core/controller/PlayerControllers.h"

#include "engine/tasks/Cancellation.h"
#include "game/core/controller/state/PlayerStates.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

PlayerInfoController::PlayerInfoController(GameState& owner) : StateController(owner) {}
PlayerInfoController::~PlayerInfoController() = default;

AvatarsController::AvatarsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
AvatarsController::~AvatarsController() = default;

CloudController::CloudController(GameState& owner) : StateController(owner) {}
CloudController::~CloudController() = default;

// The co_return makes this a coroutine, so callers can await it like any other task. The token is
// unnamed and never looked at.
Engine::Task<void> CloudController::UploadStateAsync(Engine::CancellationToken) {
    co_return;
}

SoundController::SoundController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SoundController::~SoundController() = default;

bool SoundController::SoundsEnabled() const {
    return _localState->SoundsEnabled;
}

void SoundController::SetSoundsEnabled(bool enabled) {
    // Stored before the event is fired, so that a listener that calls SoundsEnabled gets the new
    // value. Setting the value it already has still fires and saves.
    _localState->SoundsEnabled = enabled;
    QL::EventManager::Fire(SettingsSoundChanged{enabled});
    Owner.SaveLocalOnly();
}

bool SoundController::MusicEnabled() const {
    return _localState->MusicEnabled;
}

void SoundController::SetMusicEnabled(bool enabled) {
    _localState->MusicEnabled = enabled;
    QL::EventManager::Fire(SettingsMusicChanged{enabled});
    // The switch lives in _localState, so saving the local part is enough.
    Owner.SaveLocalOnly();
}

NotificationsController::NotificationsController(GameState& owner) : StateController(owner) {}
NotificationsController::~NotificationsController() = default;

}  // namespace Rerorod
