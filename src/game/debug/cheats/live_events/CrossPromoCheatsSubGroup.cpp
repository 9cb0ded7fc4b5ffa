/*
 * Shows the id and end date of the current promo, and gives each app id known to AppDetect a
 * button that fakes its installation or takes the fake away. Texts and clicks ask the
 * CrossPromoController anew whenever they are called.
 */
#include "game/debug/cheats/live_events/CrossPromoCheatsSubGroup.h"

#include "game/core/live_events/CrossPromoController.h"
#include "game/core/state/GameState.h"
#include "libs/cross_promo/AppDetect.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

CrossPromoCheatsSubGroup::CrossPromoCheatsSubGroup() {
    const auto promos = []() -> CrossPromoController& { return *State().CrossPromoController; };
    // CurrentPromo is asked for only once HasActivePromo has said yes; the date label below keeps
    // the same order.
    AddLabel([=] {
        return "Current promo id: " +
               (promos().HasActivePromo() ? promos().CurrentPromo().PromoId : "no promo");
    });
    AddLabel([=] {
        return Format("Current promo End Date: {0} UTC",
                      promos().HasActivePromo() ? promos().CurrentPromo().EndDate.ToString() : "no date");
    });
    for (const std::string& appId : QL::AppDetect::AvailableAppIds()) {
        // Captures the id by copy, so each button keeps its own id after the loop has moved on.
        const auto isFaked = [=] { return promos().IsFakeAppInstalled(appId); };
        AddButton([=] { return (isFaked() ? "Uninstall Fake App " : "Install Fake App ") + appId; },
                  [=] { isFaked() ? promos().FakeAppRemove(appId) : promos().FakeAppInstall(appId); });
    }
}

}  // namespace Rerorod
