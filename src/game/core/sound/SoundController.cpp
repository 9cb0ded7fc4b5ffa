/*
 * Keeps the player's two audio switches and the current sound and music configs, and preloads
 * music for a scene. A setter changes the local state, fires an event and then saves.
 * TryRefreshConfig takes the latest configs from the context's loader after a load and at each
 * scene load, where OnSceneLoad then picks the bundle from them.
 */
#include "game/core/sound/SoundController.h"

#include "engine/tasks/Waits.h"
#include "game/basics/ids/SceneName.h"
#include "game/config/sound/SoundConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/sound/AudioSettings.h"
#include "game/core/sound/SoundControllerState.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

// Default configs stand in until the first refresh, which keeps both getters from returning null.
SoundController::SoundController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _context(context),
      _soundConfig(std::make_shared<const Rerorod::SoundConfig>()),
      _musicConfig(std::make_shared<const Rerorod::MusicConfig>()) {}
SoundController::~SoundController() = default;

bool SoundController::SoundsEnabled() const {
    return _localState->SoundsEnabled;
}

void SoundController::SetSoundsEnabled(bool enabled) {
    // Must come before the event: AudioSettings reads the switch back through SoundsEnabled() and
    // not from the event.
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

void SoundController::PostLocalLoad() {
    StateController::PostLocalLoad();
    // A save that takes the place of another one may have other switches.
    if (const auto settings = AudioSettings::Instance()) settings->UpdateAllVolume();
}

void SoundController::TryRefreshConfig() {
    // A null from the loader leaves the former config in place. Whoever still holds an old config
    // keeps it alive through the shared pointer.
    if (const auto config = _context.ConfigsLoader->GetLatest<Rerorod::SoundConfig>()) _soundConfig = config;
    if (const auto config = _context.ConfigsLoader->GetLatest<Rerorod::MusicConfig>()) _musicConfig = config;
}

Engine::Promise<> SoundController::OnSceneLoad(const SceneName& scene) {
    TryRefreshConfig();
    const MusicSceneType type = ToMusicSceneType(scene.Type);
    // A restaurant without music of its own falls back on the common music.
    const RestaurantMusicInfo music =
        _musicConfig->MusicByRestaurant.Get(scene.GetRestaurantName(), _musicConfig->CommonMusic);
    const SoundInfos tracks = music.TracksBySceneType.Get(type);
    // An empty list has to end here, because front() below needs a track.
    if (type == MusicSceneType::NotSupported || tracks.empty()) return Engine::Promise<>::Resolved();
    return Engine::Outcome(_context.BundlesLoader->DownloadBundle(tracks.front()->BundleName));
}

}  // namespace Rerorod
