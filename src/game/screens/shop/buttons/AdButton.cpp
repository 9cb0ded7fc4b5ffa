/*
 * Decides whether a placement's rewarded ad can be offered, shows the ad or a window that explains
 * its absence, and ties both to a button. AdButton::Init asks IsAdOffered once, to show or hide
 * the button. A click goes to ShowAdOrExplain, which checks the connection and the ad afresh and
 * turns to ExplainMissingAd if either is lacking.
 */
#include "game/screens/shop/buttons/AdButton.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/dialogs/ErrorWindow.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AdButton, "Rerorod.Common.UI.AdButton") {
    type.base<Engine::Component>();
    type.member("Button", &AdButton::Button);
}

bool IsAdOffered(AdPlacementType placement) {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    return ads && ads->IsPlacementAvailable(placement) && !ads->IsPlacementCapped(placement);
}

void ExplainMissingAd(AdPlacementType placement) {
    const bool isOnline = InternetWatcher::IsInternetAvailable();
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // The wait stays zero when the player is offline or there is no ad manager. A zero wait leads
    // to the general window, which is told whether there is a connection; any other wait is shown
    // as a time.
    const QL::TimeDelta wait = isOnline && ads ? ads->GetTimeToNextAd(placement) : QL::TimeDelta();
    if (wait.IsZero()) return CommonWindowsHelper::ShowNoInternetConnectionErrorWindow({}, isOnline);
    CommonWindowsHelper::ShowWindow<ErrorWindow>([wait](ErrorWindow& window) {
        window.Setup(ErrorWindowType::NoAd, "", {});
        window.DescText->SetTextFormat("Windows.ErrorWindow.NoAdUntilDescription",
                                       TimeDeltaExtensions::GetTimeString(wait));
        CommonWindowsHelper::ShowThen(window);
    });
}

bool ShowAdOrExplain(AdPlacementType placement, std::function<void(bool)> onAdEnded) {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    if (InternetWatcher::IsInternetAvailable() && ads && ads->CanShowAd(placement))
        return ads->TryShowAd(placement, std::move(onAdEnded));
    // The action is dropped here without being called, so a caller learns of the missing ad only
    // from the false result.
    ExplainMissingAd(placement);
    return false;
}

void AdButton::Validate() {
    if (!Button) Button = Owner().GetComponent<ButtonWrapper>();
}

void AdButton::Init(AdPlacementType placement, std::function<void(bool)> onAdEnded) {
    const bool isOffered = IsAdOffered(placement);
    // The placement and the action are copied into the listener, so the button can be clicked
    // again for another ad.
    if (isOffered)
        Button->RemoveAllAndAddListener({this, "Watch", std::bind(ShowAdOrExplain, placement, onAdEnded)});
    Button->Owner().SetActive(isOffered);
}

bool AdButton::IsActive() const {
    return Button->Owner().IsActive();
}

}  // namespace Rerorod
