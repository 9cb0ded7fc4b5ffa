#include "game/screens/shop/icons/NoAdsView.h"

#include "engine/objects/SceneObject.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NoAdsView, "Rerorod.Room.UI.NoAdsView") {
    type.base<Engine::Component>();
}

void NoAdsView::Init() {
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &NoAdsView::OnPurchaseStateUpdated});
}

void NoAdsView::Deinit() {
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &NoAdsView::OnPurchaseStateUpdated});
}

void NoAdsView::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (event.IsSuccess)
        Owner().SetActive(GameState::Instance().AdvertisementController->IsEndlessNoAdsActive());
}

}  // namespace Rerorod
