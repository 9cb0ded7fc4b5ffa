/*
 * Wraps the base effect in fades of 0.4 seconds. Its completion handler fades to zero alpha and
 * does not call the base one.
 */
#include "game/screens/rewards/views/RewardEffect.h"

#include "engine/motion/FadeTweens.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardEffect, "Rerorod.Common.UI.RewardEffect") {
    type.base<BaseRewardEffect>();
}

void RewardEffect::Play() {
    FadeTo(*Animation->Animation(), 1, FadeDuration);
    BaseRewardEffect::Play();
}

void RewardEffect::OnCompleteAnimation() {
    FadeTo(*Animation->Animation(), 0, FadeDuration);
}

}  // namespace Rerorod
