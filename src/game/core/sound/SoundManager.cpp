/*
 * Turns sound ids into clips playing on emitters, and runs the music of the scenes. For an effect,
 * one of the config's variants with that id is drawn at random, and PrepareEmitter joins its clip
 * to an emitter, which comes back to the pool through a callback. LoadSound fills _clips for
 * effects and music alike. TryStartMusicAsync starts the first track and leaves the others to
 * StartMusicPlayingLoop, until the next scene with music cancels its token. Both use _musicQueue
 * and _lastMusicInfo, so two such loops must not run side by side.
 */
#include "game/core/sound/SoundManager.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/tasks/Waits.h"
#include "game/basics/RandomExtension.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/sound/AudioContentLoader.h"
#include "game/core/sound/AudioSourceWrapper.h"
#include "game/core/sound/SoundController.h"
#include "game/core/state/GameState.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

// The class reads these members but assigns none of them: they must be filled from outside before
// TryInit copies the emitters into the pool.
DESCRIBE(SoundManager, "Rerorod.Manager.Sounds.SoundManager") {
    type.base<Engine::Component>();
    type.member("AudioMixer", &SoundManager::AudioMixer);
    type.member("MusicAudioSource", &SoundManager::MusicAudioSource);
    type.member("PauseIgnoreMixerGroups", &SoundManager::PauseIgnoreMixerGroups);
    type.member("PreloadedSoundEmitters", &SoundManager::PreloadedSoundEmitters);
}

static bool IsOnDevice(const std::shared_ptr<const SoundInfo>& info) {
    return OrvantaContext::Instance().BundlesLoader->IsBundleDownloaded(info->BundleName);
}

// Compares asset names, so two info objects for one asset count as the same track. Null is the
// same as nothing, not even as another null.
static bool IsSameTrack(const std::shared_ptr<const SoundInfo>& a,
                        const std::shared_ptr<const SoundInfo>& b) {
    return a && b && a->AssetName == b->AssetName;
}

void SoundManager::TryInit() {
    // OnStart and every LoadSound come through here, whichever is first. The loader doubles as the
    // mark that this is done; a second run would replace the pool and lose count of the emitters
    // in use.
    if (_loader) return;
    _loader = std::make_shared<AudioContentLoader>(&BundleDownloadManager::Download);
    _soundEmitterPool = SoundEmitterPool(PreloadedSoundEmitters);
    MusicAudioSource->AudioSource()->IgnorePause = true;
}

Engine::Promise<SoundManager::Clip> SoundManager::LoadSound(const Sound& info) {
    TryInit();
    if (const Clip cached = _clips.Get(info)) return Engine::Promise<Clip>::Resolved(cached);
    const Engine::Promise<Clip> result;
    _loader->AsyncLoad(info).Always([=, self = Engine::Ref(this)](const Engine::Promise<Clip>& load) {
        if (!self) return;
        // A failed load resolves with null instead of rejecting and leaves no entry in _clips, so
        // callers test the clip or look it up again.
        result.Resolve(load.IsResolved() ? self->_clips.Set(info, load.Value()) : nullptr);
    });
    return result;
}

// Effects

void SoundManager::Caching(const SoundId& sound) {
    // Loads every variant, because a later Play draws one at random and needs the clip of just
    // that one.
    for (const Sound& variant : GetAllSoundInfos(sound)) LoadSound(variant);
}

void SoundManager::PlayDelayed(const SoundId& sound, float secondsDelay) {
    PlayAfter(GetSoundInfo(sound), secondsDelay).Forget();
}

// The info is taken by value: the coroutine goes on after PlayDelayed has returned, when a
// reference to its temporary would dangle. The variant is thus drawn before the wait, but its clip
// is looked up after it.
Engine::Task<> SoundManager::PlayAfter(Sound info, float seconds) {
    const bool isDue = co_await Engine::Seconds(seconds, LifeToken());
    if (isDue) PlayCached(info);
}

void SoundManager::PlayRepeatable(const SoundId& sound, int repeatCount, float duration) {
    const Sound info = RequireSoundInfo(sound);
    if (!info) return;
    if (!_clips.Contains(info))
        QL::Log::TraceErrorFormat(RerorodLogTag::Audio,
                                  "SoundManager: Clip for sound info {0} was not found!", sound);
    if (const auto emitter = PrepareEmitter(info)) emitter->PlayRepeatable(repeatCount, duration);
}

void SoundManager::PlayWithPitch(const SoundId& sound, float duration) {
    const Sound info = RequireSoundInfo(sound);
    const Clip clip = _clips.Get(info);
    // The pitch is the factor by which the clip must run faster: a length of 3 in a duration of 2
    // gives 1.5. The test for a positive duration also prevents a division by zero.
    if (clip && duration > 0) PlayCached(info, static_cast<float>(clip->Length()) / duration);
}

void SoundManager::PlayBySoundIdInPool(const SoundId& sound, bool loop) {
    const Sound info = RequireSoundInfo(sound);
    if (!info) return;
    // Unlike the other ways to play, this one waits for the clip. After a failed load
    // PrepareEmitter finds nothing in _clips and gives no emitter.
    LoadSound(info).Then([=, this](const Clip&) {
        const auto emitter = PrepareEmitter(info, loop);
        if (!emitter) return;
        // StopAllEmittersBySoundIdInPool finds the emitter by this id, so it is set before the
        // sound starts.
        emitter->SoundId = sound;
        emitter->Play();
    });
}

void SoundManager::StopAllEmittersBySoundIdInPool(const SoundId& sound, float duration) {
    // The pool hands out a list of its own making, so emitters can go back to the pool while the
    // loop runs.
    for (const auto& emitter : _soundEmitterPool.GetAllEmittersBySoundId(sound)) {
        if (duration > 0)
            emitter->FadeOutAndStop(duration);
        else
            emitter->StopAndReturnToPool();
    }
}

void SoundManager::Pause() {
    for (const auto& source : PausableSources()) source->Pause();
}

void SoundManager::UnPause() {
    for (const auto& source : PausableSources()) source->UnPause();
}

// Drawn from the emitters alone, so the music source is not among them. Pause and UnPause each ask
// anew, and go by the mixer group that a source has at that moment.
std::vector<Engine::Ref<Engine::AudioSource>> SoundManager::PausableSources() const {
    std::vector<Engine::Ref<Engine::AudioSource>> sources;
    for (const auto& emitter : PreloadedSoundEmitters) {
        const auto source = emitter->AudioSource();
        if (std::ranges::count(PauseIgnoreMixerGroups, source->Output) == 0) sources.push_back(source);
    }
    return sources;
}

SoundInfos SoundManager::GetAllSoundInfos(const SoundId& sound) {
    if (!sound.IsValid()) {
        QL::Log::TraceError(RerorodLogTag::Audio, "Sound id is invalid");
        return {};
    }
    // This is a copy; erasing from the config's own list would lose the other sounds for good.
    // Only the id is compared, and several infos may share it as variants.
    SoundInfos variants = GameState::Instance().SoundController->SoundConfig()->Sounds;
    std::erase_if(variants, [&](const Sound& info) { return info->Id != sound.Value; });
    if (variants.empty())
        QL::Log::TraceErrorFormat(RerorodLogTag::Audio, "No sound infos found for id {0}", sound);
    return variants;
}

SoundManager::Sound SoundManager::GetSoundInfo(const SoundId& sound) {
    return GetRandomElement(GetAllSoundInfos(sound));
}

SoundManager::Sound SoundManager::RequireSoundInfo(const SoundId& sound) {
    const Sound info = GetSoundInfo(sound);
    if (info && !info->AssetName.empty() && !info->BundleName.empty()) return info;
    QL::Log::TraceErrorFormat(RerorodLogTag::Audio, "SoundManager: Invalid sound info for id {0}!", sound);
    return nullptr;
}

Engine::Ref<Engine::AudioMixerGroup> SoundManager::GetSoundMixerGroup(const std::string& group) const {
    const std::string path = "Master/" + group;
    const auto found = AudioMixer->FindGroup(path);
    if (!found)
        QL::Log::TraceErrorFormat(RerorodLogTag::Audio,
                                  "SoundManager.GetMixerGroup(): Audio mixer group \"{0}\" not found", path);
    return found;
}

Engine::Ref<SoundEmitter> SoundManager::PrepareEmitter(const Sound& info, bool loop, float pitch) {
    const Clip clip = _clips.Get(info);
    // The clip is checked first, because a pool with no free emitter gives up the one that has
    // played longest. A sound that cannot play must not cut that one off.
    const auto emitter = clip ? _soundEmitterPool.GetEmitter() : nullptr;
    if (!emitter) return nullptr;
    const auto giveBack = [this](SoundEmitter& finished) { _soundEmitterPool.ReturnEmitter(finished); };
    emitter->Initialize(*info, clip, GetSoundMixerGroup(info->Group), loop, giveBack, pitch);
    return emitter;
}

void SoundManager::PlayCached(const Sound& info, float pitch) {
    if (const auto emitter = PrepareEmitter(info, false, pitch)) emitter->Play();
}

/// Otherwise each would be silent the first time. What is not on the device waits until it is asked for.
void SoundManager::PrepareEffects() {
    const auto config = GameState::Instance().SoundController->SoundConfig();
    for (const Sound& effect : config->Sounds) {
        if (IsOnDevice(effect)) LoadSound(effect);
    }
}

// Music

Engine::Task<> SoundManager::TryStartMusicAsync(SceneName scene) {
    const MusicSceneType type = ToMusicSceneType(scene.Type);
    // Leaves before anything is touched, so the present track, its loop and the loaded clips live
    // on through such a scene.
    if (type == MusicSceneType::NotSupported) co_return;
    // Must come before PrepareEffects, which would otherwise take the old clips for loaded ones
    // and then lose them.
    _clips.Clear();
    PrepareEffects();
    // The new source is in place before the old one is cancelled. That ends the former loop, and
    // also an earlier call of this method that still waits for its first clip.
    std::exchange(_musicPlayingLoop, Engine::CancellationSource({LifeToken()})).Cancel();
    const Engine::CancellationToken token = _musicPlayingLoop.Token();
    _musicQueue.OnSceneLoad(scene, *GameState::Instance().SoundController->MusicConfig());
    if (_musicQueue.TracksList().empty()) {
        MusicAudioSource->AudioSource()->Stop();  // the last scene's track is not meant for this one
        co_return;
    }

    const Sound track = ChooseFirstTrack(type);
    const Clip clip = co_await LoadSound(track);
    if (!clip || token.IsCancelled()) co_return;
    // The tracks are counted before the chosen one is removed. With two tracks, a count taken
    // afterwards would be 1, and the first would repeat without end.
    PlayMusicImmediately(track, clip, type == MusicSceneType::Level || _musicQueue.TracksList().size() == 1);
    ChangeMusicVolume(1);
    _musicQueue.Remove(track);
    StartMusicPlayingLoop(token).Forget();
}

/// One that needs no download, and for a level not the last level's.
SoundManager::Sound SoundManager::ChooseFirstTrack(MusicSceneType type) {
    const SoundInfos& tracks = _musicQueue.TracksList();
    SoundInfos candidates = tracks;
    if (type == MusicSceneType::Level)
        std::erase_if(candidates,
                      [&](const Sound& track) { return IsSameTrack(track, _lastLevelMusicInfo); });

    const auto ready = std::ranges::find_if(candidates, &IsOnDevice);
    // The fallback comes from the full list, since candidates may be empty: a level whose only
    // track is also the last level's plays it again. The list itself must not be empty, which the
    // caller has checked.
    const Sound track = ready != candidates.end() ? *ready : tracks.front();
    if (type == MusicSceneType::Level) _lastLevelMusicInfo = track;
    return track;
}

void SoundManager::PlayMusicImmediately(const Sound& track, const Clip& clip, bool loop) {
    Engine::AudioSource& source = *MusicAudioSource->AudioSource();
    // Set before the early return, so a track that plays on from the last scene still takes over
    // the looping of the new one.
    source.Loop = loop;
    if (IsSameTrack(track, _lastMusicInfo) && source.IsPlaying()) return;
    MusicAudioSource->SetClip(clip, track->Volume);
    source.Play();
    _lastMusicInfo = track;
}

/// The next track loads while the present one plays; when it is not there in time, that one plays again.
Engine::Task<> SoundManager::StartMusicPlayingLoop(Engine::CancellationToken token) {
    const auto isSilent = [this] { return !MusicAudioSource->AudioSource()->IsPlaying(); };
    while (true) {
        const Sound next = _musicQueue.GetNextTrack();
        if (next) LoadSound(next);
        const bool hasEnded = co_await Engine::Until(isSilent, token);
        if (!hasEnded) co_return;

        // A track that is still loading or has failed is not in _clips. The second test keeps the
        // playing track's own clip and bundle from being released below.
        if (!_clips.Contains(next) || IsSameTrack(next, _lastMusicInfo)) {
            MusicAudioSource->AudioSource()->Play();
            continue;
        }
        // The old track is released first, because PlayMusicImmediately overwrites _lastMusicInfo.
        _clips.Remove(_lastMusicInfo);
        OrvantaContext::Instance().BundlesLoader->UnloadBundle(_lastMusicInfo->BundleName);
        PlayMusicImmediately(next, _clips.At(next), false);
    }
}

void SoundManager::ChangeMusicVolume(float volume) {
    MusicAudioSource->ChangeVolume(volume);
}

void SoundManager::ChangeMusicVolumeTemporary(float volume, float duration) {
    // Asked before the change, while the volume is still the old one. With a duration of 3 and a
    // ramp of 0.5 the way back begins after 2; a duration shorter than two ramps gives 0, not a
    // negative wait.
    const float ramp = MusicAudioSource->GetChangeVolumeDuration(volume);
    ChangeMusicVolume(volume);
    _musicVolumeSeq = TweenHelper::ReplaceSequence(this, _musicVolumeSeq);
    _musicVolumeSeq.AppendInterval(std::max(0.0f, duration - 2 * ramp)).AppendCallback([this] {
        ChangeMusicVolume(1);
    });
}

}  // namespace Rerorod
