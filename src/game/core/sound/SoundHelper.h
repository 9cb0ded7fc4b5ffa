#pragma once

#include "game/basics/ids/SoundId.h"

namespace Rerorod {

/// How the whole game plays its sounds: `SoundHelper::PlaySound({"Window_Open", "Common"})`. While there is
/// nobody to play them, nothing happens.
struct SoundHelper {
    /// Loads the sound in advance.
    static void Prepare(const SoundId& sound);
    static void PlaySound(const SoundId& sound);
    static void PlaySoundDelayed(const SoundId& sound, float secondsDelay);
    /// So many times one after the other within the duration.
    static void PlaySoundRepeatable(const SoundId& sound, int repeatCount, float duration);
    /// As fast as it takes to last for the duration.
    static void PlaySoundWithPitch(const SoundId& sound, float duration);

    /// Plays a sound that StopByIdInPool can end; with a duration it then fades away.
    static void PlayByIdInPool(const SoundId& sound, bool loop);
    static void StopByIdInPool(const SoundId& sound, float duration);

    static void ChangeMusicVolume(float volume);
    static void ChangeMusicVolumeTemporary(float volume, float duration);

    static void PauseAll();
    static void UnPauseAll();
};

}  // namespace Rerorod
