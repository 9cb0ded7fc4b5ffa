/*
 * Runs one button in two roles: it opens the window of a running cross-promo, or collects a reward
 * that is waiting. CrossPromoWatcher reports the state, ApplyState turns it into a visible or
 * hidden button, and TrySetup loads the promo and wires the press to the right action. OnFrame
 * only keeps the countdown going, and only in the Promo state. Collecting a reward leads back to
 * ApplyState when another one is pending.
 */
#include "game/screens/shop/icons/CrossPromoButton.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/analytics/records/AdRecords.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/localization/LocaleText.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/docs/TimeDelta.h"
#include "ql/log/Log.h"
#include "runtime/DateTime.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CrossPromoButton, "Rerorod.Room.UI.CrossPromoButton") {
    type.base<BaseMetaComponent>();
    type.member("CrossPromoWatcher", &CrossPromoButton::CrossPromoWatcher);
    type.member("PromoImage", &CrossPromoButton::PromoImage);
    type.member("Button", &CrossPromoButton::Button);
    type.member("RewardText", &CrossPromoButton::RewardText);
    type.member("TimerText", &CrossPromoButton::TimerText);
}

void CrossPromoButton::Init(StartStarter&) {
    // Subscribes and then applies the present state itself, since a change fired before the
    // subscription would not be repeated.
    CrossPromoWatcher->OnStateChanged.Subscribe(this, {this, &CrossPromoButton::ApplyState});
    ApplyState(CrossPromoWatcher->ActiveState());
}

void CrossPromoButton::ApplyState(CrossPromoButtonState state) {
    // TrySetup runs only for a state other than Disabled, and its failure hides the button just as
    // Disabled does.
    const bool isShown =
        state != CrossPromoButtonState::Disabled && TrySetup(state == CrossPromoButtonState::Reward);
    // Keeps what is shown and not what was asked for, so OnFrame leaves the timer alone after a
    // failed setup.
    _state = isShown ? state : CrossPromoButtonState::Disabled;
    SetActive(isShown);
    // Writes the countdown now, so that no old text stays until the next frame.
    OnFrame();
    GameAnalytics::Facade().SetUserProperty(UserProperties::PromoEnabled, isShown);
}

bool CrossPromoButton::TrySetup(bool isReward) {
    const CrossPromoController& promos = *GameState::Instance().CrossPromoController;
    _promoInfo = isReward ? promos.PendingRewardPromoInfo() : promos.CurrentPromo();
    if (!_promoInfo.IsPromoValid || !_promoInfo.Resources) {
        QL::Log::TraceErrorFormat(RerorodLogTag::CrossPromo,
                                  "CrossPromoButton.InitAs{0}Button: trying to init invalid promo",
                                  isReward ? "Reward" : "Promo");
        return false;
    }
    PromoImage->Sprite = _promoInfo.GetSprite("button");
    RewardText->Owner().SetActive(isReward);
    TimerText->Owner().SetActive(!isReward);
    // Replaces the earlier listener; adding one would let the old action run along with the new
    // after a change of state.
    Button->RemoveAllAndAddListener(
        {this, isReward ? &CrossPromoButton::CollectReward : &CrossPromoButton::OpenPromo});
    return true;
}

void CrossPromoButton::OnFrame() {
    if (_state != CrossPromoButtonState::Promo) return;
    const Runtime::DateTime now = GameState::Instance().TimeController->InterpolatedTime();
    // Held at zero from the end date on, so the countdown does not turn negative if the state
    // still says Promo.
    TimerText->Value = TimeDeltaExtensions::GetOfferTimeString(
        QL::TimeDelta(std::max(_promoInfo.EndDate - now, Runtime::TimeSpan())));
}

void CrossPromoButton::OpenPromo() {
    // Without a room helper a press does nothing. The window is not waited for.
    if (const auto windows = WindowHelperHolder::RoomHelper())
        windows->ShowCrossPromoWindow("player").Forget();
}

void CrossPromoButton::CollectReward() {
    GameState& state = GameState::Instance();
    // Copied before the reward is taken: by the time of the event at the end, the controller may
    // already answer for the next reward.
    const QL::PublicPromoInfo promo = state.CrossPromoController->PendingRewardPromoInfo();
    // The group covers both taking the reward and adding it to the pending ones, and is closed
    // before the button and the window react.
    UnsaveGroup group = state.BeginGroupSave();
    const std::vector<RewardItemInfo> rewards = state.CrossPromoController->GetPendingReward();
    // With nothing to collect there is no window and no event.
    if (rewards.empty()) return;
    state.RewardsController->AddPendingRewards(rewards, "cross_promo");
    group.Dispose();
    // The watcher sees no change from one reward to the next.
    if (state.CrossPromoController->HasPendingRewards()) ApplyState(CrossPromoButtonState::Reward);
    // Must come after AddPendingRewards, or the window would open before these rewards are
    // pending.
    CommonWindowsHelper::TryShowCommonRewardWindow(nullptr, RewardsTrack::General);
    GameAnalytics::Facade().LogEvent(PromoRewardReceived(promo.PromoProject, promo.PromoId));
}

}  // namespace Rerorod
