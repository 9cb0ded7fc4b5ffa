/*
 * Stands for a spot on the screen that rewards fly to: it tells whether it takes a given reward,
 * where the flight should end, and plays the effects of arrival.
 */
#include "game/screens/rewards/flight/FlyingRewardTarget.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/screens/rewards/views/UiRewardCollectEffect.h"
#include "game/screens/room/MetaScreenManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardAcceptanceInfo, "Rerorod.Common.UI.RewardAcceptanceInfo") {
    type.member("RewardType", &RewardAcceptanceInfo::RewardType);
    type.member("CurrencyType", &RewardAcceptanceInfo::CurrencyType);
}

DESCRIBE(FlyingRewardTarget, "Rerorod.Common.UI.FlyingRewardTarget") {
    type.base<BaseUI>();
    type.member("RewardTarget", &FlyingRewardTarget::RewardTarget);
    type.member("RewardCollectEffect", &FlyingRewardTarget::RewardCollectEffect);
    type.member("RewardCollectSound", &FlyingRewardTarget::RewardCollectSound);
    type.member("SupportedRewardTypes", &FlyingRewardTarget::SupportedRewardTypes);
    type.member("ParentMetaScreen", &FlyingRewardTarget::ParentMetaScreen);
    type.member("ExternalPositionController", &FlyingRewardTarget::ExternalPositionController);
}

bool FlyingRewardTarget::IsSuitableTarget(const RewardItemInfo& info) const {
    const auto screens = GameState::TryGetManager<MetaScreenManager>();
    // Only a target on the selected screen may take rewards. Without a screen manager this
    // condition is dropped.
    if (screens && screens->SelectedMetaScreenType() != ParentMetaScreen) return false;
    return std::ranges::any_of(SupportedRewardTypes, [&](const RewardAcceptanceInfo& accepted) {
        // Most kinds match by type alone, but a currency entry also needs the reward's name to
        // equal the text of its CurrencyType.
        return accepted.RewardType == info.Type &&
               (!accepted.IsCurrency() || QL::ConvertToString(accepted.CurrencyType) == info.Name);
    });
}

Engine::Vector3 FlyingRewardTarget::RewardTargetPosition() const {
    const BaseUI* slider = ExternalPositionController.Get();
    if (!slider) slider = this;
    const Engine::SceneObject& object = slider->Owner();
    // The slider may be away from its starting place, so the flight aims at where the target will
    // be once it is back. If it started at X = 0, is now at 200 and its parent's scale is 0.5, the
    // way back is -200 and the world position shifts by -100. The X scale serves both axes, so the
    // parent is taken to be scaled evenly.
    const Engine::Vector2 wayBack =
        Engine::Vector2(slider->StartAnchoredPosition()) - object.Transform.AnchoredPosition;
    const float scale = object.Parent() ? object.Parent()->Transform.LossyScale().X : 1;
    return RewardTarget->Transform.GetPosition() + Engine::Vector3(wayBack * scale);
}

void FlyingRewardTarget::PlayRewardItemCollectedEffect() {
    if (RewardCollectEffect) RewardCollectEffect->Play();
}

void FlyingRewardTarget::PlayLandingPunch() {
    // Another reward can land within the 0.5 seconds of a punch, and two punches would work on the
    // same scale, so the earlier one is reset first.
    TweenHelper::ResetSequence(_punch);
    _punch = PunchScale(Owner(), {.Strength = {0.15f, 0.15f, 0.15f}, .Vibrato = 3}, 0.5);
}

void FlyingRewardTarget::OnAllRewardsCollected() {
    SoundHelper::PlaySound(RewardCollectSound);
}

}  // namespace Rerorod
