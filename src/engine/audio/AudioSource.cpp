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
        if (AudioDevice* device = AudioDevice::Current()) _voice = device->Play(Clip, Tone(1, Loop));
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
    AudioDevice* device = AudioDevice::Current();
    if (!device || !clip || !IsRunning()) return;
    if (auto voice = device->Play(clip, Tone(volume, false))) _oneShots.push_back({std::move(voice), volume});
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
    const bool isHeld = _isPaused || (!IgnorePause && IsAllPaused());
    const auto goesOn = [&](AudioVoice& voice, float volume, bool loop) {
        voice.SetTone(Tone(volume, loop));
        voice.SetPaused(isHeld);
        return voice.Update();
    };
    if (_voice && !goesOn(*_voice, 1, Loop)) _voice = nullptr;
    std::erase_if(_oneShots, [&](const OneShot& shot) { return !goesOn(*shot.Voice, shot.Volume, false); });

    const double now = Clock::Get().RealTime;
    const double passed = now - std::exchange(_lastFrame, now);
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
