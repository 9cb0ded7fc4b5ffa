#include "game/screens/shop/icons/SaleIconGroup.h"

#include <algorithm>
#include <limits>

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/shop/SalesExternalInfoProvider.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/icons/MetaNoAdsIcon.h"
#include "game/screens/shop/icons/SaleIcon.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleIconGroup, "Rerorod.Room.UI.SaleIconGroup") {
    type.base<BaseMetaComponent>();
    type.member("SaleIcons", &SaleIconGroup::SaleIcons);
    type.member("NoAdsIcon", &SaleIconGroup::NoAdsIcon);
}

void SaleIconGroup::Init(StartStarter&) {
    for (const auto& icon : SaleIcons) icon->Deinit();
    for (const std::string& name : GameState::Instance().PurchasesController->VisibleRegularSales())
        InitNewSaleIcon(name);
    ReorderActiveIcons();
    QL::EventManager::Subscribe<SaleStarted>(this, {this, &SaleIconGroup::OnSaleStarted});
    QL::EventManager::Subscribe<SaleShown>(this, {this, &SaleIconGroup::OnSaleShown});
    QL::EventManager::Subscribe<SaleEnded>(this, {this, &SaleIconGroup::OnSaleEnded});
}

void SaleIconGroup::InitNewSaleIcon(const std::string& saleName) {
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    if (purchases.IsOneTimeOffer(saleName) || !purchases.GetSaleResources(saleName)) return;
    const auto free = std::ranges::find_if(SaleIcons, [](const auto& icon) { return !icon->IsInited(); });
    if (free == SaleIcons.end())
        return QL::Log::TraceError(RerorodLogTag::Gameplay,
                                   "Can't show sale " + saleName + ". Not enough available icons");
    (*free)->Init(saleName);
    ReorderActiveIcons();
}

void SaleIconGroup::ReorderActiveIcons() {
    std::ranges::stable_sort(SaleIcons, {}, GetSlot);
    for (size_t i = 0; i < SaleIcons.size(); ++i) SaleIcons[i]->Owner().SetSiblingIndex(i);
    NoAdsIcon->Owner().SetAsFirstSibling();
}

int32_t SaleIconGroup::GetSlot(const Engine::Ref<SaleIcon>& icon) {
    const auto sale = GameState::Instance().PurchasesController->GetPurchaseInfo(icon->SaleName);
    return sale ? sale->Slot : std::numeric_limits<int32_t>::max();
}

void SaleIconGroup::OnSaleStarted(const SaleStarted& event) {
    if (!SalesExternalInfoProvider::UseManualSaleViewTrigger()) InitNewSaleIcon(event.SaleName);
}

void SaleIconGroup::OnSaleShown(const SaleShown& event) {
    if (SalesExternalInfoProvider::UseManualSaleViewTrigger()) InitNewSaleIcon(event.SaleName);
}

void SaleIconGroup::OnSaleEnded(const SaleEnded& event) {
    for (const auto& icon : SaleIcons) {
        if (icon->SaleName == event.SaleName) icon->Deinit();
    }
}

}  // namespace Rerorod
