#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/motion/Tween.h"
#include "engine/objects/SceneObject.h"

namespace Rerorod {

/// Fades the audio source on its object. How loud that is has two parts: the volume that its clip needs, and
/// the source's own, which fades.
class AudioSourceWrapper : public Engine::Component {
public:
    static constexpr float ChangeVolumeSpeed = 3;  // a second

    Engine::Ref<Engine::AudioSource> AudioSource() const {
        return Owner().GetComponent<Engine::AudioSource>();
    }

    void SetClip(const Engine::Asset<Engine::AudioClip>& clip, float clipVolume);
    float Volume() const { return _sourceVolume; }
    void ChangeVolume(float newVolume);
    /// Seconds that the change would take.
    float GetChangeVolumeDuration(float newVolume) const;

protected:
    virtual void RecalculateVolume();

private:
    void SetVolume(float volume);

    float _clipVolume = 0;
    float _sourceVolume = 1;
    Engine::Tween _changeVolumeTween;
};

/// For sounds of the surroundings: how loud they are depends on where the player looks, too.
class AtmosphereAudioSourceWrapper : public AudioSourceWrapper {
public:
    /// From -1, on the left, to 1.
    void SetAtmosphereVolume(float newVolume, float panStereo);

protected:
    void RecalculateVolume() override;

private:
    float _atmosphereVolume = 0;
};

}  // namespace Rerorod
