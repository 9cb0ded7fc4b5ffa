#include "game/screens/shop/icons/MetaNoAdsIcon.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/level/NoAdsWindowFlow.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MetaNoAdsIcon, "Rerorod.Room.UI.MetaNoAdsIcon") {
    type.base<BaseMetaComponent>();
    type.member("Button", &MetaNoAdsIcon::Button);
}

void MetaNoAdsIcon::Init(StartStarter&) {
    SetActive(CanShow());
    Button->RemoveAllAndAddListener({this, &MetaNoAdsIcon::OpenOffer});
    QL::EventManager::Subscribe<NoAdsTimeAdded>(this, {this, &MetaNoAdsIcon::OnNoAdsTimeAdded});
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &MetaNoAdsIcon::OnPurchaseStateUpdated});
}

bool MetaNoAdsIcon::CanShow() {
    const auto offers = GameState::TryGetManager<NoAdsOfferManager>();
    return offers && offers->IsNoAdsOfferAvailableOnMeta();
}

void MetaNoAdsIcon::OpenOffer() {
    if (const auto windows = WindowHelperHolder::RoomHelper()) NoAdsWindowFlow::RunFlow(windows).Forget();
}

void MetaNoAdsIcon::OnNoAdsTimeAdded(const NoAdsTimeAdded& event) {
    if (!event.AddedTime.IsZero()) SetActive(CanShow());
}

}  // namespace Rerorod
