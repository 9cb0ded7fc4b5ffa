/*
 * Shows the id and score of the running tournament, and adds items, regenerates the bots or resets
 * the progress. Every entry depends on isActive. AddItems first makes the items pending, and then
 * either starts the room's collection animation or processes them at once.
 */
#include "game/debug/cheats/live_events/TournamentCheatsSubGroup.h"

#include "engine/objects/World.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/room/StartStarter.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

TournamentCheatsSubGroup::TournamentCheatsSubGroup() {
    const Condition isActive = [] { return State().TournamentController->IsEventActive(); };
    AddLabel(
        [] {
            return "ActiveEventId: " + State().TournamentController->ActiveEventManager()->ActiveEventId();
        },
        isActive);
    AddLabel([] { return Format("PlayerScore: {0}", State().TournamentController->CurrentPlayerScore()); },
             isActive);
    // The field takes a plain function, so the task is let go with Forget and nothing here waits
    // for the flight to end.
    AddIntegerField(
        "Add Items", {1, MaxAmount}, [](int32_t count) { AddItems(count).Forget(); }, {}, isActive);
    AddButton("Regenerate bots", [] { State().TournamentController->CheatRegenerateBots(); }, isActive);
    // Stricter than the other entries: an event that still counts as active but whose time is
    // completed does not offer the reset.
    AddButton(
        "Reset Progress", [] { State().TournamentController->CheatResetProgress(); },
        [=] { return isActive() && !State().TournamentController->IsEventTimeCompleted(); });
}

Engine::Task<> TournamentCheatsSubGroup::AddItems(int32_t count) {
    TournamentController& tournament = *State().TournamentController;
    tournament.AddPendingEventItems(count);
    const auto room = Engine::World::Get().FindComponent<StartStarter>();
    // Without a StartStarter in the world there is nothing to run the animation, so the pending
    // items are processed directly and the coroutine ends.
    if (!room) {
        tournament.ProcessPendingEventItems();
        co_return;
    }
    const auto flight = room->RewardAnimator->RunCollectionAnimation(tournament.CreateRewardItemInfo(), {});
    co_await flight;
}

}  // namespace Rerorod
