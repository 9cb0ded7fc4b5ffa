#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Promise.h"

namespace Engine {

class AudioClip;

/// Plays one clip, and any number of short sounds beside it. All fields may change while it plays. It keeps
/// its own time by the real clock, so that a clip takes as long without a sound device as with one, and as
/// long when it is turned down to nothing: then the device has no work with it. Disabling it stops it.
class AudioSource : public Component {
public:
    Asset<AudioClip> Clip;
    /// From 0 to 1.
    float Volume = 1;
    /// 2 plays twice as fast and an octave higher.
    float Pitch = 1;
    /// -1 is left, 1 is right.
    float Pan = 0;
    bool Loop = false;
    /// Empty: straight to the device.
    Ref<AudioMixerGroup> Output;
    /// Goes on while all sound is paused.
    bool IgnorePause = false;

    /// From the start of the clip.
    void Play();
    void Pause();
    /// Goes on after Pause.
    void UnPause();
    void Stop();
    /// Beside the clip, with the present volume, pitch and pan.
    void PlayOneShot(const std::shared_ptr<AudioClip>& clip, float volume = 1);

    /// Neither at the end of the clip nor paused.
    bool IsPlaying() const { return _playing && !_isPaused; }
    /// Settled when the clip has ended or was stopped; at once when nothing plays.
    Promise<> Ended() const { return _ended; }

    /// For all sources that do not ignore it.
    static void PauseAll(bool paused);
    static bool IsAllPaused();

    void OnFrame() override;
    void OnDisable() override;

private:
    struct OneShot {
        std::unique_ptr<AudioVoice> Voice;
        float Volume = 1;
    };

    bool IsHeld() const;
    /// For another that has come: there the sound goes on where it is by now.
    void LeaveLostDevice();
    void UpdateVoice();
    float Speed() const;
    AudioTone Tone(float volume, bool loop) const;

    std::shared_ptr<AudioClip> _playing;
    bool _isPaused = false;
    double _time = 0;       // of the clip
    double _lastFrame = 0;  // of the real clock
    Promise<> _ended = Promise<>::Resolved();
    std::unique_ptr<AudioVoice> _voice;
    int _device = 0;           // its generation
    bool _isVoiceDue = false;  // as soon as it can be heard
    std::vector<OneShot> _oneShots;
};

}  // namespace Engine
