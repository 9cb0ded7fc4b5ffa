/*
 * Ties a sound to the start or the end of an animation. Enabling subscribes to one of the
 * wrapper's two events, and each time it fires, a sequence is built with one callback for every
 * time in the list. The component's own list goes before the preset of the sequence type.
 * Disabling ends the subscription.
 */
#include "game/common_ui/SkeletonAnimationSoundPlayer.h"

#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/core/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE_ENUM(AnimSoundTriggerType, "Rerorod.Common.AnimSoundTriggerType", OnAnimationStarted,
              OnAnimationEnded)

DESCRIBE_ENUM(AnimSoundSequenceType, "Rerorod.Common.AnimSoundSequenceType", PlayOnce, Duster,
              DusterWithoutFirstSound, Sweeper, Custom)

DESCRIBE(SkeletonAnimationSoundPlayer, "Rerorod.Common.SkeletonAnimationSoundPlayer") {
    type.base<Engine::Component>();
    type.member("Animation", &SkeletonAnimationSoundPlayer::Animation);
    type.member("TriggerType", &SkeletonAnimationSoundPlayer::TriggerType);
    type.member("Sound", &SkeletonAnimationSoundPlayer::Sound);
    type.member("SequenceType", &SkeletonAnimationSoundPlayer::SequenceType);
    type.member("PlaySoundSequence", &SkeletonAnimationSoundPlayer::PlaySoundSequence);
}

// The times are counted from the trigger, not from the sound before: Duster plays at about 0.43,
// 1.03 and 1.57 seconds. Custom and unknown values give an empty list, and then nothing plays
// unless the component has times of its own.
std::vector<float> SkeletonAnimationSoundPlayer::SoundSequences(AnimSoundSequenceType type) {
    switch (type) {
        case AnimSoundSequenceType::PlayOnce:
            return {0};
        case AnimSoundSequenceType::Duster:
            return {0.43333334f, 1.0333333f, 1.5666667f};
        case AnimSoundSequenceType::DusterWithoutFirstSound:
            return {1.0333333f, 1.5666667f};
        case AnimSoundSequenceType::Sweeper:
            return {0.43333334f, 1.1666666f, 2};
        default:
            return {};
    }
}

// Animation must be set by now, as it is used unchecked. The event is chosen here once; a later
// change of TriggerType counts from the next time the component is enabled.
void SkeletonAnimationSoundPlayer::OnEnable() {
    QL::EventBus<>& trigger = TriggerType == AnimSoundTriggerType::OnAnimationEnded
                                  ? Animation->OnCompleteAnimation
                                  : Animation->OnStartAnimation;
    trigger.Subscribe(this, {this, &SkeletonAnimationSoundPlayer::PlaySound});
}

void SkeletonAnimationSoundPlayer::OnDisable() {
    // The animation may be gone before this component is.
    if (!Animation) return;
    // Both events are cleared, since TriggerType may have changed since the subscription was made.
    Animation->OnCompleteAnimation.Unsubscribe({this, &SkeletonAnimationSoundPlayer::PlaySound});
    Animation->OnStartAnimation.Unsubscribe({this, &SkeletonAnimationSoundPlayer::PlaySound});
}

void SkeletonAnimationSoundPlayer::PlaySound() {
    // The sequence of the last trigger is replaced, so that its remaining sounds don't mix with
    // the new ones.
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    for (const float time : PlaySoundSequence.empty() ? SoundSequences(SequenceType) : PlaySoundSequence)
        _seq.InsertCallback(time, [this] { SoundHelper::PlaySound(Sound); });
}

}  // namespace Rerorod
