#include "engine/audio/AudioMixer.h"

#include <cmath>

#include "engine/objects/SceneObject.h"

namespace Engine {

DESCRIBE(AudioMixerGroup, "Engine.AudioMixerGroup") {
    type.base<Component>();
    type.member("VolumeParameter", &AudioMixerGroup::VolumeParameter);
    type.member("Volume", &AudioMixerGroup::Volume);
}

DESCRIBE(AudioMixer, "Engine.AudioMixer") {
    type.base<Component>();
}

float AudioMixerGroup::Gain() const {
    const Ref<SceneObject> parent = Owner().Parent();
    const Ref<AudioMixerGroup> outer = parent ? parent->GetComponentInParent<AudioMixerGroup>() : nullptr;
    const float own = Volume <= -80 ? 0 : std::pow(10.0f, Volume / 20);
    return outer ? own * outer->Gain() : own;
}

Ref<AudioMixerGroup> AudioMixer::FindGroup(std::string_view path) const {
    const Ref<SceneObject> object = Owner().Find(path);
    return object ? object->GetComponent<AudioMixerGroup>() : nullptr;
}

Ref<AudioMixerGroup> AudioMixer::WithParameter(std::string_view parameter) const {
    for (const auto& group : Owner().GetComponentsInChildren<AudioMixerGroup>(Inactive::Include)) {
        if (group->VolumeParameter == parameter && !parameter.empty()) return group;
    }
    return nullptr;
}

std::optional<float> AudioMixer::GetVolume(std::string_view parameter) const {
    const Ref<AudioMixerGroup> group = WithParameter(parameter);
    return group ? std::optional(group->Volume) : std::nullopt;
}

bool AudioMixer::SetVolume(std::string_view parameter, float decibels) {
    const Ref<AudioMixerGroup> group = WithParameter(parameter);
    if (group) group->Volume = decibels;
    return static_cast<bool>(group);
}

}  // namespace Engine
