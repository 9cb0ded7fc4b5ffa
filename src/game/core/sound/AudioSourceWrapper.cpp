/*
 * Computes an audio source's volume as a product of factors and fades one of them. SetClip,
 * SetVolume and SetAtmosphereVolume each store their factor and call the virtual
 * RecalculateVolume, so the subclass's factor counts whichever of them changes.
 */
#include "game/core/sound/AudioSourceWrapper.h"

#include <cmath>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AudioSourceWrapper, "Rerorod.Utils.ComponentWrappers.AudioSourceWrapper") {
    type.base<Engine::Component>();
}

DESCRIBE(AtmosphereAudioSourceWrapper, "Rerorod.Utils.ComponentWrappers.AtmosphereAudioSourceWrapper") {
    type.base<AudioSourceWrapper>();
}

void AudioSourceWrapper::SetClip(const Engine::Asset<Engine::AudioClip>& clip, float clipVolume) {
    AudioSource()->Clip = clip;
    _clipVolume = clipVolume;
    RecalculateVolume();
}

void AudioSourceWrapper::ChangeVolume(float newVolume) {
    // Two tweens at once would both write the volume. The new one goes on from where the old one
    // stopped.
    _changeVolumeTween.Kill();
    _changeVolumeTween = Engine::TweenTo(*this, &AudioSourceWrapper::Volume, &AudioSourceWrapper::SetVolume,
                                         newVolume, GetChangeVolumeDuration(newVolume));
}

float AudioSourceWrapper::GetChangeVolumeDuration(float newVolume) const {
    // From 1 to 0.4 takes 0.6 / 3 = 0.2 seconds.
    return std::abs(newVolume - _sourceVolume) / ChangeVolumeSpeed;
}

void AudioSourceWrapper::SetVolume(float volume) {
    _sourceVolume = volume;
    RecalculateVolume();
}

void AudioSourceWrapper::RecalculateVolume() {
    AudioSource()->Volume = _clipVolume * _sourceVolume;
}

void AtmosphereAudioSourceWrapper::SetAtmosphereVolume(float newVolume, float panStereo) {
    _atmosphereVolume = newVolume;
    AudioSource()->Pan = panStereo;
    RecalculateVolume();
}

void AtmosphereAudioSourceWrapper::RecalculateVolume() {
    AudioSourceWrapper::RecalculateVolume();
    // The base has just assigned its product anew, so this factor does not pile up: 0.5 * 0.8
    // gives 0.4, and times 0.5 gives 0.2.
    AudioSource()->Volume *= _atmosphereVolume;
}

}  // namespace Rerorod
