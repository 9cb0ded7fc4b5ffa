#pragma once

#include "game/basics/ImmortalSingleton.h"

namespace Rerorod {

struct SoundId;

/// What plays the game's sounds and music. Everybody calls it through SoundHelper.
class ISoundManager : public ImmortalSingleton<ISoundManager> {
public:
    /// Loads the sound, so that it can be played.
    virtual void Caching(const SoundId& sound) = 0;
    virtual void Play(const SoundId& sound) = 0;
    virtual void PlayDelayed(const SoundId& sound, float secondsDelay) = 0;
    virtual void PlayRepeatable(const SoundId& sound, int repeatCount, float duration) = 0;
    virtual void PlayWithPitch(const SoundId& sound, float duration) = 0;
    virtual void PlayBySoundIdInPool(const SoundId& sound, bool loop) = 0;
    virtual void StopAllEmittersBySoundIdInPool(const SoundId& sound, float duration) = 0;

    virtual void ChangeMusicVolume(float volume) = 0;
    virtual void ChangeMusicVolumeTemporary(float volume, float duration) = 0;

    virtual void Pause() = 0;
    virtual void UnPause() = 0;
};

}  // namespace Rerorod
