#pragma once

#include "engine/tasks/Task.h"
#include "game/core/sound/ISoundManager.h"
#include "game/core/sound/MusicQueue.h"
#include "game/core/sound/SoundEmitter.h"

namespace Rerorod {

class AudioContentLoader;
class AudioSourceWrapper;

/// Plays all that the game lets hear, from the entry scene on. Effects play on a fixed pool of emitters, and
/// only when their clip is loaded already: nothing sounds late. Music follows the scene, one track after the
/// other, and goes on through scenes without any of their own. The player's switches do not act here but on
/// the mixer: see AudioSettings.
class SoundManager : public ISoundManager {
public:
    Engine::Ref<Engine::AudioMixer> AudioMixer;
    Engine::Ref<AudioSourceWrapper> MusicAudioSource;
    /// What plays through these goes on in a pause.
    std::vector<Engine::Ref<Engine::AudioMixerGroup>> PauseIgnoreMixerGroups;
    std::vector<Engine::Ref<SoundEmitter>> PreloadedSoundEmitters;

    /// Empty while there is none.
    static Engine::Ref<SoundManager> Find() { return dynamic_cast<SoundManager*>(Instance().Get()); }

    void Caching(const SoundId& sound) override;
    void Play(const SoundId& sound) override { PlayCached(GetSoundInfo(sound)); }
    void PlayDelayed(const SoundId& sound, float secondsDelay) override;
    void PlayRepeatable(const SoundId& sound, int repeatCount, float duration) override;
    void PlayWithPitch(const SoundId& sound, float duration) override;
    void PlayBySoundIdInPool(const SoundId& sound, bool loop) override;
    void StopAllEmittersBySoundIdInPool(const SoundId& sound, float duration) override;
    void Pause() override;
    void UnPause() override;

    /// Turns to the scene's music, and loads the effects anew. Ends when the first track plays, or cannot.
    Engine::Task<> TryStartMusicAsync(SceneName scene);
    void ChangeMusicVolume(float volume) override;
    void ChangeMusicVolumeTemporary(float volume, float duration) override;

    void OnStart() override { TryInit(); }

private:
    using Sound = std::shared_ptr<const SoundInfo>;
    using Clip = std::shared_ptr<Engine::AudioClip>;

    void TryInit();
    /// Null for a clip that cannot be had.
    Engine::Promise<Clip> LoadSound(const Sound& info);

    static SoundInfos GetAllSoundInfos(const SoundId& sound);
    /// Any of its variants; null when it has none.
    static Sound GetSoundInfo(const SoundId& sound);
    static Sound RequireSoundInfo(const SoundId& sound);
    Engine::Ref<Engine::AudioMixerGroup> GetSoundMixerGroup(const std::string& group) const;
    /// Empty when the clip is not loaded.
    Engine::Ref<SoundEmitter> PrepareEmitter(const Sound& info, bool loop = false, float pitch = 1);
    void PlayCached(const Sound& info, float pitch = 1);
    Engine::Task<> PlayAfter(Sound info, float seconds);
    std::vector<Engine::Ref<Engine::AudioSource>> PausableSources() const;

    void PrepareEffects();
    Sound ChooseFirstTrack(MusicSceneType type);
    void PlayMusicImmediately(const Sound& track, const Clip& clip, bool loop);
    Engine::Task<> StartMusicPlayingLoop(Engine::CancellationToken token);

    std::shared_ptr<AudioContentLoader> _loader;
    Runtime::OrderedMap<Sound, Clip> _clips;
    SoundEmitterPool _soundEmitterPool;

    MusicQueue _musicQueue;
    Engine::Sequence _musicVolumeSeq;
    Engine::CancellationSource _musicPlayingLoop;
    Sound _lastMusicInfo;
    Sound _lastLevelMusicInfo;
};

}  // namespace Rerorod
