#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/AudioClip.h"
#include "engine/objects/World.h"

namespace Engine {

DESCRIBE(AudioSource, "Engine.AudioSource") {
    type.base<Component>();
    type.member("Clip", &AudioSource::Clip);
    type.member("Volume", &AudioSource::Volume);
    type.member("Pitch", &AudioSource::Pitch);
    type.member("Pan", &AudioSource::Pan);
    type.member("Loop", &AudioSource::Loop);
    type.member("Output", &AudioSource::Output);
    type.member("IgnorePause", &AudioSource::IgnorePause);
}

namespace {

struct Silence {
    bool IsOn = false;
};

/// Nobody misses the rest of a sound that has been turned down to nothing.
bool GoesOn(AudioVoice& voice, const AudioTone& tone, bool isHeld) {
    voice.SetTone(tone);
    voice.SetPaused(isHeld);
    return tone.Gain > 0 && voice.Update();
}

}  // namespace

void AudioSource::PauseAll(bool paused) {
    World::Get().Part<Silence>().IsOn = paused;
}

bool AudioSource::IsAllPaused() {
    return World::Get().Part<Silence>().IsOn;
}

void AudioSource::Play() {
    const Promise<> previous = std::exchange(_ended, Promise<>());
    Stop();
    if (Clip && IsRunning()) {
        _ended = Promise<>();
        _playing = Clip;
        _time = 0;
        _lastFrame = Clock::Get().RealTime;
        _isVoiceDue = true;
        UpdateVoice();
    }
    previous.Resolve();  // last, as whoever waits may play something else
}

void AudioSource::Pause() {
    _isPaused = _playing != nullptr;
}

void AudioSource::UnPause() {
    _isPaused = false;
}

void AudioSource::Stop() {
    _voice = nullptr;
    _isPaused = false;
    _playing = nullptr;
    _ended.Resolve();
}

void AudioSource::OnDisable() {
    Stop();
    _oneShots.clear();
}

void AudioSource::PlayOneShot(const std::shared_ptr<AudioClip>& clip, float volume) {
    LeaveLostDevice();
    AudioDevice* device = AudioDevice::Current();
    const AudioTone tone = Tone(volume, false);
    if (!device || !clip || !IsRunning() || tone.Gain <= 0) return;
    if (auto voice = device->Play(clip, tone)) _oneShots.push_back({std::move(voice), volume});
}

bool AudioSource::IsHeld() const {
    return _isPaused || (!IgnorePause && IsAllPaused());
}

void AudioSource::LeaveLostDevice() {
    const int device = AudioDevice::Generation();
    if (std::exchange(_device, device) == device) return;
    _oneShots.clear();
    _voice = nullptr;
    _isVoiceDue = true;
}

void AudioSource::UpdateVoice() {
    LeaveLostDevice();
    const AudioTone tone = Tone(1, Loop);
    if (tone.Gain <= 0) {
        _isVoiceDue = _playing != nullptr;
        _voice = nullptr;
    } else if (std::exchange(_isVoiceDue, false)) {
        AudioDevice* device = AudioDevice::Current();
        if (device && _playing) _voice = device->Play(_playing, tone, _time);
    }
    if (_voice && !GoesOn(*_voice, tone, IsHeld())) _voice = nullptr;
}

float AudioSource::Speed() const {
    return std::max(Pitch, 0.01f);
}

AudioTone AudioSource::Tone(float volume, bool loop) const {
    return {.Gain = std::clamp(Volume, 0.0f, 1.0f) * volume * (Output ? Output->Gain() : 1),
            .Pitch = Speed(),
            .Pan = std::clamp(Pan, -1.0f, 1.0f),
            .Loop = loop};
}

void AudioSource::OnFrame() {
    const bool isHeld = IsHeld();
    UpdateVoice();
    std::erase_if(_oneShots, [&](const OneShot& shot) {
        return !GoesOn(*shot.Voice, Tone(shot.Volume, false), isHeld);
    });

    const double now = Clock::Get().RealTime;
    // While the machine sleeps nothing plays, but the real clock goes on.
    const double passed = std::min<double>(now - std::exchange(_lastFrame, now), Clock::Get().RealFrameTime);
    if (!_playing || isHeld) return;
    _time += passed * Speed();
    const double length = _playing->Length();
    if (_time < length) return;
    if (Loop && length > 0) {
        _time = std::fmod(_time, length);
    } else {
        _playing = nullptr;
        _ended.Resolve();  // the device plays what little it has left
    }
}

}  // namespace Engine
