#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

class BaseAnimationWrapper;

enum class AnimSoundTriggerType : int32_t { OnAnimationStarted, OnAnimationEnded };
enum class AnimSoundSequenceType : int32_t { PlayOnce, Duster, DusterWithoutFirstSound, Sweeper, Custom };

/// Plays a sound at set times after an animation has begun or ended, as long as no other one follows it.
class SkeletonAnimationSoundPlayer : public Engine::Component {
public:
    Engine::Ref<BaseAnimationWrapper> Animation;
    AnimSoundTriggerType TriggerType = AnimSoundTriggerType::OnAnimationStarted;
    SoundId Sound;
    AnimSoundSequenceType SequenceType = AnimSoundSequenceType::Custom;
    /// Seconds since the animation's moment, ascending. Without any, those of the sequence type count.
    std::vector<float> PlaySoundSequence;

    /// The usual times of an animation; none for Custom.
    static std::vector<float> SoundSequences(AnimSoundSequenceType type);

    void PlaySound();

    void OnEnable() override;
    void OnDisable() override;

private:
    Engine::Sequence _seq;
};

}  // namespace Rerorod
