/*
 * Writes the time left in the prestige event into the text on its own object, or a translated
 * notice once that time is zero.
 */
#include "game/screens/live_events/prestige/PrestigeLeaderboardTimer.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/progress/CascadeEventTimer.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardTimer, "Rerorod.Common.UI.PrestigeLeaderboardTimer") {
    type.base<Engine::Component>();
}

void PrestigeLeaderboardTimer::UpdateText() {
    const GameState* state = GameState::Find();
    // A tick may come while there is no game state. Without one, or without an active event, the
    // text keeps what it last showed.
    if (!state || !state->PrestigeLeaderboardController->IsActiveEvent()) return;
    const QL::TimeDelta left = state->PrestigeLeaderboardController->GetRemainingTime();
    // An event can still be active with no time left, until it is finished.
    Owner().GetComponent<Engine::Text>()->Value =
        left.IsZero() ? state->LocaleController->Translate(CascadeEventTimer::EndedTimerTextId)
                      : TimeDeltaExtensions::GetTimeString(left);
}

}  // namespace Rerorod
