#pragma once

#include "engine/audio/AudioMixer.h"
#include "engine/objects/Component.h"

namespace Rerorod {

struct AppFocusChanged;
struct SettingsMusicChanged;
struct SettingsSoundChanged;

/// Switches the channels of music and of sound effects on and off: as the player has set them, and both off
/// while the player is elsewhere or watches a video advertisement with a sound of its own. A channel that is
/// on has the volume that its designer gave it.
class AudioSettings : public Engine::Component {
public:
    Engine::Ref<Engine::AudioMixerGroup> MusicMixerGroup;
    Engine::Ref<Engine::AudioMixerGroup> SoundMixerGroup;
    /// The volume of a channel that is off.
    float MuteVolumeValue = -80;

    /// Empty while no open scene has one.
    static Engine::Ref<AudioSettings> Instance();
    static bool IsAppVisible();
    /// Counts for the AudioSettings of later scenes, too.
    static void UpdateVideoAdMute(bool isMuted);

    void UpdateAllVolume();

    void OnStart() override;

private:
    struct Shared;

    void OnAppFocusChanged(const AppFocusChanged& event);
    void OnMusicChanged(const SettingsMusicChanged&) { UpdateAllVolume(); }
    void OnSoundChanged(const SettingsSoundChanged&) { UpdateAllVolume(); }
};

}  // namespace Rerorod
