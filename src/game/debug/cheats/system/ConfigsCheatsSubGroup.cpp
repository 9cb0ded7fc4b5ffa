/*
 * Fetches the game's configs afresh at the press of a button, and offers other code a reset of the
 * profile.
 */
#include "game/debug/cheats/system/ConfigsCheatsSubGroup.h"

#include <limits>

#include "game/core/context/OrvantaContext.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"

namespace Rerorod {

ConfigsCheatsSubGroup::ConfigsCheatsSubGroup() {
    AddButton("Reload Config", ReloadGameConfigs);
}

void ConfigsCheatsSubGroup::ResetProfile() {
    State().ResetProfile();
    State().Reload();
}

void ConfigsCheatsSubGroup::ReloadGameConfigs() {
    QL::IConfigsLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    loader.ClearEmbeddedConfigs();
    loader.ClearSavedConfigs();
    loader.ResetLastLoadTime();
    // Each step waits for the one before, so the restart comes after the refresh; a failed
    // download skips both and goes to Catch.
    loader.DownloadNewestConfigs()
        .Then([] { State().TryRefreshConfigs(); })
        .Then(GoEntryPoint)
        .Catch(QL::Log::TracePromiseException);
}

}  // namespace Rerorod
