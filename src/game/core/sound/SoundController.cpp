#include "game/core/sound/SoundController.h"

#include "game/core/sound/SoundControllerState.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

SoundController::SoundController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SoundController::~SoundController() = default;

bool SoundController::SoundsEnabled() const {
    return _localState->SoundsEnabled;
}

void SoundController::SetSoundsEnabled(bool enabled) {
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
    Owner.SaveLocalOnly();
}

}  // namespace Rerorod
