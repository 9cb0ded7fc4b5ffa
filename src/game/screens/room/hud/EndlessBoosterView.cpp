/*
 * Shows a countdown for one booster type while its endless time runs. Init draws the present state
 * and subscribes to two events: a change of state shows or hides the view, and ticks rewrite the
 * text. Refresh makes a tick of its own, so the time is right as soon as the view appears.
 */
#include "game/screens/room/hud/EndlessBoosterView.h"

#include <algorithm>

#include "engine/ui/Text.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/room/StartStarter.h"
#include "ql/core/EventManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndlessBoosterView, "Rerorod.Room.UI.EndlessBoosterView") {
    type.base<GameComponent>();
    type.member("BoosterType", &EndlessBoosterView::BoosterType);
    type.member("TimerText", &EndlessBoosterView::TimerText);
}

void EndlessBoosterView::Init(StartStarter&) {
    // The events tell only of changes and ticks, so a booster that is already active has to be
    // asked for once.
    Refresh(GameState::Instance().BoostersController->IsEndlessBoosterActive(BoosterType));
    QL::EventManager::Subscribe<BoosterEndlessChanged>(this, {this, &EndlessBoosterView::OnEndlessChanged});
    QL::EventManager::Subscribe<EndlessBoosterTick>(this, {this, &EndlessBoosterView::OnTick});
}

void EndlessBoosterView::Refresh(bool isActive) {
    SetActive(isActive);
    if (!isActive) return;
    const GameState& state = GameState::Instance();
    const Runtime::TimeSpan left = state.BoostersController->GetEndlessBoosterEndTime(BoosterType) -
                                   state.TimeController->InterpolatedTime();
    // Clamped, as the clock may have passed the end before the change is reported: 2 seconds too
    // late would give -2, and zero is shown instead.
    OnTick({BoosterType, QL::TimeDelta(std::max(left, Runtime::TimeSpan::Zero()))});
}

void EndlessBoosterView::OnEndlessChanged(const BoosterEndlessChanged& event) {
    // The event is shared by all booster types, so each view picks out its own.
    if (event.BoosterType == BoosterType) Refresh(event.Active);
}

void EndlessBoosterView::OnTick(const EndlessBoosterTick& tick) {
    if (tick.BoosterType == BoosterType)
        TimerText->Value = TimeDeltaExtensions::GetTimeString(tick.TimeDelta);
}

}  // namespace Rerorod
