/*
 * Shows the cheat offset, the game's clock and the last saved time, and moves the clock by fixed
 * steps. Each row looks up the time controller anew when it runs, so none keeps a pointer to it.
 */
#include "game/debug/cheats/system/TimeCheatsSubGroup.h"

#include <limits>

#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

TimeCheatsSubGroup::TimeCheatsSubGroup() {
    // The offset is in seconds, so one of an hour reads 3600.
    AddLabel([] { return Format("Offset: {0}", State().TimeController->TimeCheatOffsetInSeconds()); });
    AddLabel([] { return Format("Date {0:MMMM d, yyyy}", State().TimeController->InterpolatedTime()); });
    AddLabel([] { return Format("Current time {0:HH:mm:ss}", State().TimeController->InterpolatedTime()); });
    AddLabel(
        [] { return Format("Last Saved Date {0:MMMM d, yyyy}", State().TimeController->LastSavedTime()); });
    AddLabel([] { return Format("Last Saved Time {0:HH:mm:ss}", State().TimeController->LastSavedTime()); });
    AddButton("Reset Cheat Offset", [] { State().TimeController->SetTimeCheatOffsetInSeconds(0); });
    // The steps are relative, so +1 hour and then -10 minutes asks for 50 minutes in all, while
    // the reset above sets the offset itself.
    AddButton("+1 minute", [] { State().TimeController->AddMinutes(1); });
    AddButton("+10 minutes", [] { State().TimeController->AddMinutes(10); });
    AddButton("+1 hour", [] { State().TimeController->AddHours(1); });
    AddButton("+1 day", [] { State().TimeController->AddDays(1); });
    AddButton("-1 day", [] { State().TimeController->AddDays(-1); });
    AddButton("-1 hour", [] { State().TimeController->AddHours(-1); });
    AddButton("-10 minutes", [] { State().TimeController->AddMinutes(-10); });
}

}  // namespace Rerorod
