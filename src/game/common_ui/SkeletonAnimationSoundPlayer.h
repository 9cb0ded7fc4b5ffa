#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/basics/SoundId.h"

namespace Rerorod {

class BaseAnimationWrapper;

enum class AnimSoundTriggerType : int32_t { OnAnimationStarted, OnAnimationEnded };

/// Plays a sound at set times after an animation has begun or ended, as long as no other one follows it.
class SkeletonAnimationSoundPlayer : public Engine::Component {
public:
    Engine::Ref<BaseAnimationWrapper> Animation;
    AnimSoundTriggerType TriggerType = AnimSoundTriggerType::OnAnimationStarted;
    SoundId Sound;
    /// Seconds since the animation's moment, ascending.
    std::vector<float> PlaySoundSequence;

    void PlaySound();

    void OnEnable() override;
    void OnDisable() override;

private:
    Engine::Sequence _seq;
};

}  // namespace Rerorod
