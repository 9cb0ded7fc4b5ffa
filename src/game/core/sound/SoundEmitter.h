#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/motion/Tween.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

struct SoundInfo;

/// Plays one sound effect at a time on the audio source of its object, and goes back to its pool when that
/// has ended.
class SoundEmitter : public Engine::Component {
public:
    using Finished = std::function<void(SoundEmitter& emitter)>;

    /// The name by which it can be stopped; not valid when it cannot.
    Rerorod::SoundId SoundId;

    Engine::Ref<Engine::AudioSource> AudioSource() const;

    void Initialize(const SoundInfo& info, std::shared_ptr<Engine::AudioClip> clip,
                    const Engine::Ref<Engine::AudioMixerGroup>& mixerGroup, bool loop, Finished onFinished,
                    float pitch = 1);
    void Play();
    /// Back to back, as often as fits into the duration, but at least once.
    void PlayRepeatable(int repeatCount, float targetDuration);
    void FadeOutAndStop(float duration);
    void StopAndReturnToPool();

    void OnFrame() override;
    void OnDisable() override { Silence(); }

private:
    void Silence();

    bool _isPlaying = false;
    Engine::Sequence _fadeSequence;
    Engine::Sequence _repeatSequence;
    Finished _onFinishedCallback;
};

/// A fixed number of emitters, of which those with inactive objects are free. When none is, the one that has
/// played longest is taken.
class SoundEmitterPool {
public:
    using Emitters = std::vector<Engine::Ref<SoundEmitter>>;

    explicit SoundEmitterPool(Emitters emitters = {});

    /// Empty only in a pool without emitters.
    Engine::Ref<SoundEmitter> GetEmitter();
    void ReturnEmitter(SoundEmitter& emitter);

    Emitters GetAllEmittersBySoundId(const SoundId& sound) const;
    size_t ActiveCount() const { return _activeSoundEmitters.size(); }

private:
    Emitters _preloadedSoundEmitters;
    Emitters _activeSoundEmitters;  // the oldest first
};

}  // namespace Rerorod
