/*
 * Forwards each sound request to the current sound manager, and drops it when there is none.
 * Requests to play go through CallPrepared, which first has the sound's clips loaded; stopping,
 * volume and pause go straight through Call. The manager is looked up anew for each call, so
 * nothing here holds on to one.
 */
#include "game/core/sound/SoundHelper.h"

#include "game/core/sound/ISoundManager.h"

namespace Rerorod {

// The member pointer alone decides Args. type_identity_t keeps the other arguments out of the
// deduction, so they simply convert to the operation's parameter types.
template <class... Args>
static void Call(void (ISoundManager::*operation)(Args...), std::type_identity_t<Args>... args) {
    if (const auto manager = ISoundManager::Instance()) ((*manager).*operation)(args...);
}

template <class... Args>
static void CallPrepared(void (ISoundManager::*operation)(const SoundId&, Args...), const SoundId& sound,
                         std::type_identity_t<Args>... args) {
    // Loading is only started here, not awaited: the operation that follows may still find no
    // clip.
    SoundHelper::Prepare(sound);
    Call(operation, sound, args...);
}

void SoundHelper::Prepare(const SoundId& sound) {
    Call(&ISoundManager::Caching, sound);
}
void SoundHelper::PlaySound(const SoundId& sound) {
    CallPrepared(&ISoundManager::Play, sound);
}
void SoundHelper::PlaySoundDelayed(const SoundId& sound, float secondsDelay) {
    CallPrepared(&ISoundManager::PlayDelayed, sound, secondsDelay);
}
void SoundHelper::PlaySoundRepeatable(const SoundId& sound, int repeatCount, float duration) {
    CallPrepared(&ISoundManager::PlayRepeatable, sound, repeatCount, duration);
}
void SoundHelper::PlaySoundWithPitch(const SoundId& sound, float duration) {
    CallPrepared(&ISoundManager::PlayWithPitch, sound, duration);
}

void SoundHelper::PlayByIdInPool(const SoundId& sound, bool loop) {
    CallPrepared(&ISoundManager::PlayBySoundIdInPool, sound, loop);
}
void SoundHelper::StopByIdInPool(const SoundId& sound, float duration) {
    Call(&ISoundManager::StopAllEmittersBySoundIdInPool, sound, duration);
}

void SoundHelper::ChangeMusicVolume(float volume) {
    Call(&ISoundManager::ChangeMusicVolume, volume);
}
void SoundHelper::ChangeMusicVolumeTemporary(float volume, float duration) {
    Call(&ISoundManager::ChangeMusicVolumeTemporary, volume, duration);
}

void SoundHelper::PauseAll() {
    Call(&ISoundManager::Pause);
}
void SoundHelper::UnPauseAll() {
    Call(&ISoundManager::UnPause);
}

}  // namespace Rerorod
