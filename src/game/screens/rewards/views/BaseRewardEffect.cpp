#include "game/screens/rewards/views/BaseRewardEffect.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseRewardEffect, "Rerorod.Common.UI.BaseRewardEffect") {
    type.base<Engine::Component>();
    type.member("Animation", &BaseRewardEffect::Animation);
    type.member("AnimationName", &BaseRewardEffect::AnimationName);
}

void BaseRewardEffect::Validate() {
    if (!Animation)
        Animation = Owner().GetComponentInChildren<SkeletonGraphicsWrapper>(Engine::Inactive::Include);
}

void BaseRewardEffect::Play() {
    Animation->Show();
    Animation->Initialize(true);
    Animation->SetupAnimation(AnimationName);
    Animation->RewindToStartFrame();
    Animation->SetupTimeScale(1);
    Animation->OnCompleteAnimation.Subscribe(this, {this, &BaseRewardEffect::OnCompleteAnimation});
}

void BaseRewardEffect::Hide() {
    Animation->Hide();
}

}  // namespace Rerorod
