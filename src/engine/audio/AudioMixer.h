#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"

namespace Engine {

/// A channel that sounds run through. Channels lie in each other as their objects do, and their volumes add
/// up.
class AudioMixerGroup : public Component {
public:
    /// The volume's name for those who change it through the mixer; may be empty.
    std::string VolumeParameter;
    /// In decibels: 0 leaves the sound as it is, -80 is silence.
    float Volume = 0;

    /// What the sound's samples are multiplied with, the groups above included.
    float Gain() const;
};

/// The mixing desk: the groups on the objects below it.
class AudioMixer : public Component {
public:
    /// "Master/Music"; empty when there is none.
    Ref<AudioMixerGroup> FindGroup(std::string_view path) const;

    /// In decibels; nothing for an unknown parameter.
    std::optional<float> GetVolume(std::string_view parameter) const;
    /// False for an unknown one.
    bool SetVolume(std::string_view parameter, float decibels);

private:
    Ref<AudioMixerGroup> WithParameter(std::string_view parameter) const;
};

}  // namespace Engine
