#include "support/Player.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
using namespace Rerorod;
TEST_CASE("look") {
    Player player(Progress::AfterWins(60), {.Date = {2026, 12, 26, 12}});
    player.Wait(4); player.Shot("/tmp/ev/s/1.png");
    player.Tap("Let's play"); player.Wait(2); player.Shot("/tmp/ev/s/2.png");
    player.Tap("Tournament/Button"); player.Wait(2); player.Shot("/tmp/ev/s/3.png");
    player.Tap("TournamentWindow/Close"); player.Wait(1);
    player.Tap("Level 61"); player.WaitForPuzzle(); player.TypeRightLetters(6); player.Wait(1); player.Shot("/tmp/ev/s/4.png");
    player.SolveLevel(); player.Wait(6); player.Shot("/tmp/ev/s/5.png");
}
