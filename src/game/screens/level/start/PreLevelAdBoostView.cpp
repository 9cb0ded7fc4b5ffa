/*
 * Keeps a list of boosters that can still be drawn and shows the offer only while an ad and a
 * booster are both to be had. Init fills the list, and OnBoosterSelected keeps it in step with the
 * player's choices; the owner must pass those events on, as the view does not subscribe itself. A
 * click leads through the ad to OnAdEnded, which draws from the list.
 */
#include "game/screens/level/start/PreLevelAdBoostView.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/events/ResourceEvents.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PreLevelAdBoostView, "Rerorod.Windows.Common.PreLevelAdBoostView") {
    type.base<Engine::Component>();
    type.member("GetBoostButton", &PreLevelAdBoostView::GetBoostButton);
}

void PreLevelAdBoostView::Init(std::function<void()> onAdBoosterEarned) {
    _onAdBoosterEarned = std::move(onAdBoosterEarned);
    _availableBoosters = BoosterTypeExtensions::PreLevelBoosters;
    // The list is a copy, so dropping the locked boosters leaves the shared PreLevelBoosters as it
    // is.
    std::erase_if(_availableBoosters, [](BoosterType type) {
        return !GameState::Instance().BoostersController->IsBoosterUnlocked(type);
    });
    GetBoostButton->RemoveAllAndAddListener({this, &PreLevelAdBoostView::OnGetBoostClick});
    Refresh();
}

void PreLevelAdBoostView::OnBoosterSelected(const BoosterSelected& event) {
    // Removed in both cases, so that a booster put back twice is not in the list twice, which
    // could raise its chance in the draw.
    std::erase(_availableBoosters, event.BoosterType);
    if (!event.IsSelected && GameState::Instance().BoostersController->IsBoosterUnlocked(event.BoosterType))
        _availableBoosters.push_back(event.BoosterType);
    Refresh();
}

void PreLevelAdBoostView::Refresh() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // Hides the whole object and not just the button. Besides the placement being available, there
    // must be a boost left to earn and a booster left to draw.
    Owner().SetActive(ads && ads->IsPreLevelAdBoostPlacementAvailable() &&
                      !ads->HasEarnedAllPreLevelAdBoost() && !_availableBoosters.empty());
}

void PreLevelAdBoostView::OnGetBoostClick() {
    if (!InternetWatcher::IsInternetAvailable()) return SystemDialogs::ShowNoInternetConnectionErrorWindow();
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // Asked again at the click, because the state may have changed since the last Refresh.
    if (!ads || ads->HasEarnedAllPreLevelAdBoost()) return;
    // The ad ends later, when the view may be gone, so the callback holds a Ref and checks it
    // before use.
    ads->TryShowPreLevelAdBoost([self = Engine::Ref<PreLevelAdBoostView>(this)](bool success) {
        if (self) self->OnAdEnded(success);
    });
}

void PreLevelAdBoostView::OnAdEnded(bool success) {
    if (success) {
        // Drawn before the callback runs, so whoever listens there finds the booster already
        // selected.
        GameState::Instance().RandomBoosterController->SelectRandomPreLeveLBooster(_availableBoosters);
        if (_onAdBoosterEarned) _onAdBoosterEarned();
    }
    // Also after a failed ad, since the offer may no longer be available.
    Refresh();
}

}  // namespace Rerorod
