#include "game/screens/live_events/tournament/TournamentBar.h"

#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"
#include "game/screens/live_events/tournament/TournamentWindow.h"

namespace Rerorod {

CascadeEventProgressPresenter::Source TournamentBar::Source() {
    using Progress = QL::CascadeEventProgress;
    const GameState* state = &GameState::Instance();
    return {state->TournamentController->ActiveEventManager(),
            [state](const std::string& id) { return state->TournamentController->GetRewardPackForEvent(id); },
            [state](Progress from, Progress to) {
                return state->TournamentController->TryAddRewardsAsPending(from, to);
            },
            [state] {
                return state->TournamentController->GetRewardTitleInfo(TournamentWindow::EventTitleFormat);
            }};
}

void TournamentBar::StartTimer(CascadeEventTimer& timer) {
    const GameState* state = &GameState::Instance();
    timer.Init([state](const std::string& id) { return state->TournamentController->GetLeftEventTime(id); },
               state->TournamentController->ActiveEventManager()->ActiveEventId(),
               CascadeEventTimer::TimerTextId, CascadeEventTimer::EndedTimerTextId);
}

}  // namespace Rerorod
