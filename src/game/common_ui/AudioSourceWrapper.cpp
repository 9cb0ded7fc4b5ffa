/*
 * Splits loudness in two factors, one of the clip and one of the source, and writes their product
 * to the engine's audio source. Fades change only the source factor.
 */
#include "game/common_ui/AudioSourceWrapper.h"

#include <cmath>

namespace Rerorod {

DESCRIBE(AudioSourceWrapper, "Rerorod.Utils.ComponentWrappers.AudioSourceWrapper")
{ type.base<Engine::Component>(); }

void AudioSourceWrapper::SetClip(const Engine::Asset<Engine::AudioClip>& clip, float clipVolume) {
    AudioSource()->Clip = clip;
    _clipVolume = clipVolume;
    // Applies the new clip's factor at once, with the source factor unchanged.
    SetVolume(_sourceVolume);
}

void AudioSourceWrapper::ChangeVolume(float newVolume) {
    // Otherwise two fades would write the volume in turn.
    _changeVolumeTween.Kill();
    _changeVolumeTween = Engine::TweenTo(*this, &AudioSourceWrapper::Volume, &AudioSourceWrapper::SetVolume,
                                         newVolume, GetChangeVolumeDuration(newVolume));
}

float AudioSourceWrapper::GetChangeVolumeDuration(float newVolume) const {
    return std::abs(newVolume - _sourceVolume) / ChangeVolumeSpeed;
}

void AudioSourceWrapper::SetVolume(float volume) {
    _sourceVolume = volume;
    // A clip at 0.5 and a source at 0.8 play at 0.4.
    AudioSource()->Volume = _clipVolume * _sourceVolume;
}

}  // namespace Rerorod
