/*
 * Shows the player's country with its source, and lets a tester override it or have it looked up
 * again.
 */
#include "game/debug/cheats/diagnostics/GeolocationCheats.h"

#include "game/core/environment/GeoInformationController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

GeolocationCheats::GeolocationCheats() {
    AddLabel([] {
        const GeoInformationController& geo = *State().GeoInformationController;
        return Format("Current geo info:\nCountry: {0}\nCountry info source: {1}", geo.UserCountryCode(),
                      geo.Source());
    });
    AddCheckedField("Change country", "two capital letters, or nothing", ChangeCountry,
                    State().GeoInformationController->UserCountryCode());
}

bool GeolocationCheats::ChangeCountry(const std::string& code) {
    GeoInformationController& geo = *State().GeoInformationController;
    if (code.empty()) {
        // The old code is cleared before the request. True means that the request was made, not
        // that a country has been found.
        geo.ClearCountryCode();
        geo.RequestUserCountryCodeFromExternalSources();
        return true;
    }
    geo.TrySetCountryCode(code, UserCountrySource::ManualOverride);
    // Success is judged by reading the code back: if "US" was set and a refused text follows, the
    // controller still holds "US", the two differ and the field reports failure.
    return geo.UserCountryCode() == code;
}

}  // namespace Rerorod
