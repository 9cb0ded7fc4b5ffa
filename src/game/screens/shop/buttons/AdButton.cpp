#include "game/screens/shop/buttons/AdButton.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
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

bool ShowAdOrExplain(AdPlacementType placement, std::function<void(bool)> onAdEnded) {
    const bool isOnline = InternetWatcher::IsInternetAvailable();
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    if (isOnline && ads && ads->CanShowAd(placement)) return ads->TryShowAd(placement, std::move(onAdEnded));
    CommonWindowsHelper::ShowNoInternetConnectionErrorWindow({}, isOnline);
    return false;
}

void AdButton::Validate() {
    if (!Button) Button = Owner().GetComponent<ButtonWrapper>();
}

void AdButton::Init(AdPlacementType placement, std::function<void(bool)> onAdEnded) {
    const bool isOffered = IsAdOffered(placement);
    if (isOffered)
        Button->RemoveAllAndAddListener({this, "Watch", std::bind(ShowAdOrExplain, placement, onAdEnded)});
    Button->Owner().SetActive(isOffered);
}

bool AdButton::IsActive() const {
    return Button->Owner().IsActive();
}

}  // namespace Rerorod
