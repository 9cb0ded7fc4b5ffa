/*
 * Takes a player through events that run by the clock, from the invitation to the prize, and
 * through an advertisement for another game. Progress is not played but given to the controllers
 * directly, and LetPass makes hours or days go by; the taps then deal with the windows that
 * follow. A stop depends on the items and the time given before it, so these steps cannot change
 * places.
 */
#include "Tourist.h"
#include "engine/files/Resources.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/live_events/Garden.h"

namespace {

// Waits for the reward, stops there and collects it. The two seconds at the end let the window go
// before the caller's next tap.
void CollectAfterStop(Tourist& tourist, const std::string& name) {
    tourist.WaitFor("RewardWindow/Collect");
    tourist.Stop(name, 2);
    tourist.Tap("RewardWindow/Collect");
    tourist.Wait(2);
}

}  // namespace

TEST_CASE("The letter hunt and the word cup") {
    Tourist tourist(Having(1240, 53), {.Prepare = CallPopupsOff, .Date = EventDay});
    GameState& state = tourist.State();
    tourist.Wait(1);
    // Forget() goes on without awaiting the window, since the stop and the steps after it have to
    // run meanwhile.
    tourist.RoomWindows().ShowCascadeEventWindow().Forget();
    tourist.Visit("hunt");
    state.CascadeEventController->AddEventItems(22);
    CollectAfterStop(tourist, "hunt-reward");
    tourist.Tap("Tournament/Button");
    tourist.Stop("cup-invitation", 1.5);
    tourist.Tap("Locked/Ok");
    tourist.Wait(0.6);
    state.TournamentController->AddPendingEventItems(2);
    // Items are added as pending and then processed, so the two calls go together.
    state.TournamentController->ProcessPendingEventItems();
    tourist.LetPass(Runtime::TimeSpan::FromHours(7));
    tourist.Stop("room", 6);
    tourist.Tap("Chest/Button");
    tourist.Visit("chest", 1.5);

    tourist.Tap("Tournament/Button");
    tourist.Stop("cup", 5);
    tourist.Tap("Picture/Info");
    tourist.Stop("cup-rules");
    tourist.Tap("Hint/Ok");
    state.TournamentController->AddPendingEventItems(100);
    state.TournamentController->ProcessPendingEventItems();
    CollectAfterStop(tourist, "cup-reward");
    tourist.LetPass(Runtime::TimeSpan::FromDays(9));
    tourist.WaitFor("Claim prize");
    tourist.Stop("cup-over", 2);
    tourist.Tap("Claim prize");
    tourist.WaitFor("RewardWindow/Collect");
    tourist.Tap("RewardWindow/Collect");
    // The old cup has to be closed before more time passes, or the next ten days would still count
    // for it.
    tourist.WaitUntil([&] { return !state.TournamentController->IsEventActive(); }, "the end of the cup");
    tourist.LetPass(Runtime::TimeSpan::FromDays(10));
    tourist.WaitUntil([&] { return state.TournamentController->IsEventRunning(); }, "the next cup");
    // Not one item is added to this second cup, so it ends as a missed one.
    tourist.LetPass(Runtime::TimeSpan::FromDays(10));
    tourist.Tap("Tournament/Button");
    tourist.Stop("cup-missed", 2);
}

TEST_CASE("After the last level") {
    Tourist tourist(Having(5200, 200), {.Prepare = CallPopupsOff, .Date = EventDay});
    // At 200 the button leads to no further level but to the window that says all are solved.
    tourist.Tap("NextLevel/Play");
    tourist.Stop("all-solved");
    tourist.Tap("Start the round");
    CollectAfterStop(tourist, "prestige-gift");
    // 14 points show the race under way; the 1000 further down come before the seven days that end
    // it.
    tourist.State().CurrencyController->AddCurrency(CurrencyType::Prestige, 14, "test");
    tourist.LetPass(Runtime::TimeSpan::FromDays(2));
    tourist.Stop("room-prestige", 3);
    tourist.Tap("Trophies/Button");
    tourist.Stop("race", 2);
    tourist.Tap("Picture/Info");
    tourist.Stop("race-rules");
    tourist.TapAt({540, 1800});
    tourist.State().CurrencyController->AddCurrency(CurrencyType::Prestige, 1000, "test");
    tourist.Wait(1.1);
    tourist.LetPass(Runtime::TimeSpan::FromDays(7));
    tourist.WaitFor("Continue");
    tourist.Stop("race-over");
    tourist.Tap("Continue");
    tourist.Stop("race-reward", 3);
}

TEST_CASE("Another game is advertised") {
    // Popups are not called off here as in the other cases, because the advertisement has to come
    // up without a tap.
    Tourist tourist(Having(120, 11), {.Arguments = {"--flag=cross_promo=true"}, .Prepare = AdvertiseGarden});
    tourist.WaitFor("Try it");
    tourist.Visit("promotion");
    tourist.Stop("room-promotion");
}
