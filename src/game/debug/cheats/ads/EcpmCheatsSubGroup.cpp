/*
 * Shows the player's general, rewarded and interstitial ECPM and lets a tester override them one
 * by one. The labels read the controller anew, so a forced value can be seen in the same menu.
 */
#include "game/debug/cheats/ads/EcpmCheatsSubGroup.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

EcpmCheatsSubGroup::EcpmCheatsSubGroup() {
    // One range for all three fields, so the controller is not handed a negative number or one
    // above MaxAmount from here.
    constexpr NumberRange range{0, MaxAmount};
    AddLabel([] { return Format("Current ECPM: {0}", State().AdvertisementController->PlayerEcpm()); });
    AddLabel([] {
        return Format("Current Rewarded ECPM: {0}", State().AdvertisementController->PlayerAdRewardEcpm());
    });
    AddLabel([] {
        return Format("Current Interstitial ECPM: {0}",
                      State().AdvertisementController->PlayerInterstitialEcpm());
    });
    AddDecimalField("Set ECPM", range,
                    [](double ecpm) { State().AdvertisementController->ForceSetPlayerEcpm(ecpm); });
    AddDecimalField("Set Rewarded ECPM", range,
                    [](double ecpm) { State().AdvertisementController->ForceSetPlayerRewardedEcpm(ecpm); });
    AddDecimalField("Set Interstitial ECPM", range, [](double ecpm) {
        State().AdvertisementController->ForceSetPlayerInterstitialEcpm(ecpm);
    });
}

}  // namespace Rerorod
