/*
 * Changes the player's prestige cups through the CurrencyController, and the bots and their group
 * through the PrestigeLeaderboardController. The cup buttons and the cup field all end in
 * TryAddCups. The first three labels keep the text they had when the group was built, while the
 * one for the group is given a function.
 */
#include "game/debug/cheats/progress/PrestigeLeaderboardCheatsSubGroup.h"

#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "libs/tournament/GroupAssigner.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

PrestigeLeaderboardCheatsSubGroup::PrestigeLeaderboardCheatsSubGroup() {
    const PrestigeLeaderboardController& leaderboard = *State().PrestigeLeaderboardController;
    AddLabel(Format("Is Active Event: {0}", leaderboard.IsActiveEvent()));
    AddLabel(Format("Are Bots Generated: {0}", leaderboard.AreBotsGenerated()));
    AddLabel(Format("Total cups: {0}", State().CurrencyController->GetCurrencyValue(CurrencyType::Prestige)));
    for (const int32_t step : {1, 10}) AddButton(Format("+{0} cup(s)", step), [step] { TryAddCups(step); });
    AddIntegerField("Add cups", {-MaxAmount, MaxAmount}, TryAddCups, "100");
    // The steps are turned round here, so the entries run +1, +10, the field, -10, -1.
    for (const int32_t step : {10, 1}) AddButton(Format("-{0} cup(s)", step), [step] { TryAddCups(-step); });

    AddLabel([] { return "Current group: " + State().PrestigeLeaderboardController->CurrentGroup(); });
    // Each button keeps the pointer from AllGroups and not a copy of the text.
    for (const char* group : QL::GroupAssigner::AllGroups)
        AddButton(Format("Setup '{0}' group", group),
                  [group] { State().PrestigeLeaderboardController->CheatChangeGroup(group); });
    AddButton("Regenerate bots", [] { State().PrestigeLeaderboardController->CheatRegenerateBots(); });
}

// Both calls get a positive amount: 10 adds 10 cups, while -10 spends 10. Zero passes both checks
// by and changes nothing.
void PrestigeLeaderboardCheatsSubGroup::TryAddCups(int32_t cups) {
    if (cups > 0) State().CurrencyController->AddCurrency(CurrencyType::Prestige, cups, CurrencySource);
    if (cups < 0) State().CurrencyController->SpendCurrency(CurrencyType::Prestige, -cups, CurrencySource);
}

}  // namespace Rerorod
