/*
 * Sets the volumes of two mixer groups from app focus, video ads and the player's switches.
 * Whatever changes, UpdateAllVolume works out both volumes afresh. Focus, the ad flag and the
 * designer's volumes lie in Shared, so a new scene's component continues with them. OnStart has to
 * run first, since it fills the full volumes that UpdateAllVolume reads.
 */
#include "game/core/sound/AudioSettings.h"

#include <optional>

#include "engine/objects/World.h"
#include "game/core/sound/SoundController.h"
#include "game/core/state/GameState.h"
#include "game/events/SceneEvents.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(AudioSettings, "Rerorod.Utils.Sound.AudioSettings") {
    type.base<Engine::Component>();
    type.member("MusicMixerGroup", &AudioSettings::MusicMixerGroup);
    type.member("SoundMixerGroup", &AudioSettings::SoundMixerGroup);
    type.member("MuteVolumeValue", &AudioSettings::MuteVolumeValue);
}

/// Outlasts the scenes. The designer's volumes are read only once: later a channel may be off.
struct AudioSettings::Shared {
    static Shared& Get() { return Engine::World::Get().Part<Shared>(); }

    Engine::Ref<AudioSettings> Instance;
    bool AppFocus = true;
    bool VideoAd = false;
    std::optional<float> FullMusicVolume;
    std::optional<float> FullSoundVolume;
};

Engine::Ref<AudioSettings> AudioSettings::Instance() {
    return Shared::Get().Instance;
}

bool AudioSettings::IsAppVisible() {
    return Shared::Get().AppFocus && !Shared::Get().VideoAd;
}

void AudioSettings::UpdateVideoAdMute(bool isMuted) {
    // Stored even without an instance; the next OnStart applies it.
    Shared::Get().VideoAd = isMuted;
    if (Instance()) Instance()->UpdateAllVolume();
}

void AudioSettings::OnStart() {
    Shared& shared = Shared::Get();
    shared.Instance = this;
    // Must precede UpdateAllVolume, which overwrites the group's volume. With music off and a
    // designer's volume of -6, the group holds -80 afterwards, and reading it again in the next
    // scene would make -80 the full volume.
    if (!shared.FullMusicVolume) shared.FullMusicVolume = MusicMixerGroup->Volume;
    if (!shared.FullSoundVolume) shared.FullSoundVolume = SoundMixerGroup->Volume;

    QL::EventManager::Subscribe<SettingsMusicChanged>(this, {this, &AudioSettings::OnMusicChanged});
    QL::EventManager::Subscribe<SettingsSoundChanged>(this, {this, &AudioSettings::OnSoundChanged});
    QL::EventManager::Subscribe<AppFocusChanged>(this, {this, &AudioSettings::OnAppFocusChanged});
    UpdateAllVolume();
}

void AudioSettings::OnAppFocusChanged(const AppFocusChanged& event) {
    Shared::Get().AppFocus = event.Focus;
    UpdateAllVolume();
}

void AudioSettings::UpdateAllVolume() {
    const GameState* state = GameState::Find();
    // Without a game state both channels count as switched on.
    const SoundController* wishes = state ? state->SoundController : nullptr;
    const Shared& shared = Shared::Get();
    MusicMixerGroup->Volume =
        IsAppVisible() && (!wishes || wishes->MusicEnabled()) ? *shared.FullMusicVolume : MuteVolumeValue;
    SoundMixerGroup->Volume =
        IsAppVisible() && (!wishes || wishes->SoundsEnabled()) ? *shared.FullSoundVolume : MuteVolumeValue;
}

}  // namespace Rerorod
