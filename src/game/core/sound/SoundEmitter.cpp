/*
 * Plays sounds on a fixed set of reusable emitters. A caller takes an emitter from
 * SoundEmitterPool, calls Initialize and then Play or PlayRepeatable. The end of the clip, of the
 * repeats or of a fade leads to StopAndReturnToPool, which silences the emitter and calls the
 * callback given to Initialize. That callback has to reach ReturnEmitter, since the emitter does
 * not know its pool.
 */
#include "game/core/sound/SoundEmitter.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/objects/Console.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/config/sound/SoundConfig.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SoundEmitter, "Rerorod.Manager.Sounds.SoundEmitter") {
    type.base<Engine::Component>();
}

Engine::Ref<Engine::AudioSource> SoundEmitter::AudioSource() const {
    return Owner().GetComponent<Engine::AudioSource>();
}

void SoundEmitter::Initialize(const SoundInfo& info, std::shared_ptr<Engine::AudioClip> clip,
                              const Engine::Ref<Engine::AudioMixerGroup>& mixerGroup, bool loop,
                              Finished onFinished, float pitch) {
    Engine::AudioSource& source = *AudioSource();
    source.Clip = std::move(clip);
    source.Output = mixerGroup;
    source.Loop = loop;
    source.Volume = info.Volume;
    source.Pitch = pitch;
    _onFinishedCallback = std::move(onFinished);
    _isPlaying = true;
}

void SoundEmitter::Play() {
    if (AudioSource()->Clip)
        AudioSource()->Play();
    else
        Engine::Console::Warning("SoundEmitter: AudioClip is null");
}

void SoundEmitter::PlayRepeatable(int repeatCount, float targetDuration) {
    const double length = AudioSource()->Clip ? AudioSource()->Clip->Length() : 0;
    // Without a length the division below has no meaning, so the emitter is given back at once.
    if (length <= 0) return StopAndReturnToPool();
    // Whole rounds that fit, and at least one: with repeatCount 5, 2 seconds and a clip of 0.6
    // seconds, 3.33 is cut to 3.
    const int times = static_cast<int>(std::min<double>(repeatCount, targetDuration / length));
    _repeatSequence = TweenHelper::ReplaceSequence(this, _repeatSequence);
    _repeatSequence.AppendCallback([this] { Play(); })
        .AppendInterval(length)
        .SetLoops(std::max(times, 1))
        .OnComplete([this] { StopAndReturnToPool(); });
}

void SoundEmitter::FadeOutAndStop(float duration) {
    if (!_isPlaying) return;
    _fadeSequence = TweenHelper::ReplaceSequence(this, _fadeSequence, false);
    _fadeSequence.Append(TweenHelper::DoVolume(*AudioSource(), 0, duration)).OnComplete([this] {
        StopAndReturnToPool();
    });
}

void SoundEmitter::StopAndReturnToPool() {
    // Silence clears the flag before the callback runs, so a second call, even from the callback,
    // ends here.
    if (!_isPlaying) return;
    Silence();
    AudioSource()->Clip = nullptr;
    if (_onFinishedCallback) _onFinishedCallback(*this);
}

void SoundEmitter::OnFrame() {
    const Engine::AudioSource& source = *AudioSource();
    // Between two repeats the source may be silent, so an active sequence keeps the emitter. One
    // that had no clip to play is collected here, too.
    if (!source.Loop && !source.IsPlaying() && !_repeatSequence.IsActive()) StopAndReturnToPool();
}

void SoundEmitter::Silence() {
    _isPlaying = false;
    if (const auto source = AudioSource()) source->Stop();
    _fadeSequence.Kill();
    _repeatSequence.Kill();
}

SoundEmitterPool::SoundEmitterPool(Emitters emitters) : _preloadedSoundEmitters(std::move(emitters)) {
    // Inactive means free; GetEmitter goes by that.
    for (const auto& emitter : _preloadedSoundEmitters) emitter->Owner().SetActive(false);
}

Engine::Ref<SoundEmitter> SoundEmitterPool::GetEmitter() {
    // When all are taken, the one taken longest ago gives way. The first test keeps an empty pool,
    // where 0 == 0, from reaching front().
    if (ActiveCount() > 0 && ActiveCount() == _preloadedSoundEmitters.size())
        _activeSoundEmitters.front()->StopAndReturnToPool();
    for (const auto& emitter : _preloadedSoundEmitters) {
        if (emitter->Owner().IsActive()) continue;
        _activeSoundEmitters.push_back(emitter);
        emitter->Owner().SetActive(true);
        return emitter;
    }
    return nullptr;
}

void SoundEmitterPool::ReturnEmitter(SoundEmitter& emitter) {
    emitter.Owner().SetActive(false);
    emitter.SoundId = {};
    std::erase(_activeSoundEmitters, &emitter);
}

SoundEmitterPool::Emitters SoundEmitterPool::GetAllEmittersBySoundId(const SoundId& sound) const {
    // A copy, so that callers can stop these emitters while ReturnEmitter erases from the active
    // list.
    Emitters emitters = _activeSoundEmitters;
    std::erase_if(emitters,
                  [&](const auto& emitter) { return !sound.IsValid() || emitter->SoundId != sound; });
    return emitters;
}

}  // namespace Rerorod
