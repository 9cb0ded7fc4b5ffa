#include "game/common_ui/SkeletonAnimationSoundPlayer.h"

#include "game/basics/TweenHelper.h"
#include "game/common_ui/BaseAnimationWrapper.h"
#include "game/core/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE_ENUM(AnimSoundTriggerType, "Rerorod.Common.AnimSoundTriggerType", OnAnimationStarted,
              OnAnimationEnded)

DESCRIBE(SkeletonAnimationSoundPlayer, "Rerorod.Common.SkeletonAnimationSoundPlayer")
{
    type.base<Engine::Component>();
    type.member("Animation", &SkeletonAnimationSoundPlayer::Animation);
    type.member("TriggerType", &SkeletonAnimationSoundPlayer::TriggerType);
    type.member("Sound", &SkeletonAnimationSoundPlayer::Sound);
    type.member("PlaySoundSequence", &SkeletonAnimationSoundPlayer::PlaySoundSequence);
}

void SkeletonAnimationSoundPlayer::OnEnable() {
    QL::EventBus<>& trigger = TriggerType == AnimSoundTriggerType::OnAnimationEnded
                                  ? Animation->OnCompleteAnimation
                                  : Animation->OnStartAnimation;
    trigger.Subscribe(this, {this, &SkeletonAnimationSoundPlayer::PlaySound});
}

void SkeletonAnimationSoundPlayer::OnDisable() {
    if (!Animation) return;
    Animation->OnCompleteAnimation.Unsubscribe({this, &SkeletonAnimationSoundPlayer::PlaySound});
    Animation->OnStartAnimation.Unsubscribe({this, &SkeletonAnimationSoundPlayer::PlaySound});
}

void SkeletonAnimationSoundPlayer::PlaySound() {
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    for (const float time : PlaySoundSequence)
        _seq.InsertCallback(time, [this] { SoundHelper::PlaySound(Sound); });
}

}  // namespace Rerorod
