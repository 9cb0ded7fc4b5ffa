/*
 * Draws the lives, the surplus, the endless icon and the timer. Change events redraw the view and
 * leave their amounts behind. When a reward flight begins, SetupCounterAnimation uses those
 * amounts to show the state from before; on landing, StartAnimation forgets them and shows the
 * present. Ticks touch only the timer.
 */
#include "game/screens/room/hud/HealthUI.h"

#include <algorithm>
#include <string>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/main/DefsConfig.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/lives/EnergyManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(HealthUI, "Rerorod.Room.UI.HealthUI") {
    type.base<FlyingRewardTarget>();
    type.member("PlusIcon", &HealthUI::PlusIcon);
    type.member("EnergyText", &HealthUI::EnergyText);
    type.member("TimerText", &HealthUI::TimerText);
    type.member("OverLimitLivesRoot", &HealthUI::OverLimitLivesRoot);
    type.member("OverLimitLivesText", &HealthUI::OverLimitLivesText);
    type.member("EndlessIcon", &HealthUI::EndlessIcon);
}

void HealthUI::Init() {
    FlyingRewardTarget::Init();
    // Returns before subscribing, so the hidden view handles no energy events.
    if (GameState::Instance().DefsController->FeaturesInfo()->NewGameplay) {
        Owner().SetActive(false);
        return;
    }
    Owner().GetComponent<ButtonWrapper>()->RemoveAllAndAddListener({this, &HealthUI::OpenLivesWindow});
    UpdateView();
    UpdateTimerText();
    QL::EventManager::Subscribe<EnergyChanged>(this, {this, &HealthUI::OnEnergyChanged});
    QL::EventManager::Subscribe<EnergyTick>(this, {this, &HealthUI::OnEnergyTick});
    QL::EventManager::Subscribe<EndlessEnergyChanged>(this, {this, &HealthUI::OnEndlessEnergyChanged});
    QL::EventManager::Subscribe<EndlessEnergyTick>(this, {this, &HealthUI::OnEndlessEnergyTick});
}

void HealthUI::OpenLivesWindow() {
    if (const auto lives = GameState::TryGetManager<EnergyManager>()) lives->ShowEnergyWindow(false);
}

void HealthUI::UpdateView() {
    const auto lives = GameState::TryGetManager<EnergyManager>();
    if (!lives) return;
    const int32_t max = lives->MaxEnergy();
    // With a maximum of 5 and 7 lives, the text says 5, the surplus "+2", and the plus is hidden.
    // If a remembered change of 3 is taken back, the count is 4: no surplus, and the plus is
    // visible.
    const int32_t count = lives->CurrentEnergy() - (_showPreviousValues ? _deltaEnergy : 0);
    const bool isEndless = _showPreviousValues ? _wasEndless : lives->IsEndlessEnergy();
    EnergyText->Owner().SetActive(!isEndless);
    EnergyText->SetupText(std::min(count, max));
    OverLimitLivesRoot->SetActive(count > max);
    // Written even when there is no surplus. With 4 of 5 it would read "+-1", but its root has
    // just been hidden.
    OverLimitLivesText->SetupText(Runtime::Format("+{0}", count - max));
    EndlessIcon->SetActive(isEndless);
    PlusIcon->SetActive(count < max);
}

static std::string ClockText(QL::TimeDelta time) {
    // From one hour on, minutes and seconds are not enough: 1:05:07 would read "05:07". Below
    // that, 5 minutes and 7 seconds give "05:07".
    if (time.Span.TotalHours() >= 1) return time.Pretty();
    return Runtime::Format("{0:D2}:{1:D2}", time.Span.Minutes(), time.Span.Seconds());
}

void HealthUI::UpdateTimerText() {
    const auto lives = GameState::TryGetManager<EnergyManager>();
    if (!lives) return;
    // The order of the cases matters: below the maximum the wait for the next life is shown, and
    // the endless time is looked at only after that. The last case passes a locale id, so it uses
    // SetText and not the raw form.
    if (!lives->IsMaxEnergy())
        TimerText->SetTextRaw(ClockText(GameState::Instance().EnergyController->GetDeliveryTimeDelta()));
    else if (lives->IsEndlessEnergy())
        TimerText->SetTextRaw(ClockText(lives->EndlessEnergyDelta()));
    else
        TimerText->SetText(FullHealthLocaleId);
}

void HealthUI::OnEnergyChanged(const EnergyChanged& event) {
    _deltaEnergy = event.ChangeAmount;
    UpdateView();
    UpdateTimerText();
    // A new change replaces a pulse that is still running, so two of them do not fight over the
    // scale.
    _pulse = TweenHelper::ReplaceSequence(this, _pulse, false);
    _pulse.Append(ScaleTo(Owner(), 1.2f, 0.3)).Append(ScaleTo(Owner(), 1, 0.4));
}

void HealthUI::OnEndlessEnergyChanged(const EndlessEnergyChanged& event) {
    _deltaEndlessEnergy = event.ChangeAmount;
    // Taking the change from what remains gives the time before it. 30 minutes left after a gain
    // of 30 gives zero, so lives were not endless; 45 left gives 15, so they were.
    _wasEndless = !(event.RemainingTime - event.ChangeAmount).IsZero();
    UpdateView();
    UpdateTimerText();
}

// Both arguments are ignored: the earlier state comes from the amounts the change events left
// behind, so those must arrive first.
void HealthUI::SetupCounterAnimation(RewardItemType, int32_t) {
    TweenHelper::ResetSequence(_pulse);
    // Endless lives are on and no change to them is remembered, so _wasEndless may be out of date.
    // Going back could hide the endless icon for no reason.
    if (GameState::Instance().EnergyController->IsEndlessEnergy() && _deltaEndlessEnergy.IsZero()) return;
    _showPreviousValues = true;
    UpdateView();
}

void HealthUI::StartAnimation(RewardItemType) {
    PlayLandingPunch();
    // Cleared before UpdateView, which would otherwise draw the earlier state again. The amounts
    // are dropped too, so the next flight does not take this change back a second time.
    _showPreviousValues = false;
    _deltaEnergy = 0;
    _deltaEndlessEnergy = {};
    UpdateView();
}

}  // namespace Rerorod
