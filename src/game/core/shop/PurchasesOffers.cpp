#include <algorithm>
#include <utility>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/OfferRecords.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/shop/ICoinPurse.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/GameState.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/docs/TimeDelta.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/DateTime.h"
#include "runtime/Format.h"

namespace Rerorod {

// Offers for videos, coins or nothing; the doubled first purchase; what windows ask about sales.

bool PurchasesController::TryProcessAdSalePurchase(const std::string& purchaseName) {
    const Purchase info = GetPurchaseInfo(purchaseName);
    if (!info || GetSaleAdWatchCount(purchaseName) < info->PriceInAds) return false;
    _state->PlayerInfo.AddAdOfferPurchase(info->Name, info->ShortProductId, info->PriceInAds, Now());
    const int32_t multiplier = std::max(info->AdRewardMultiplier, 1);
    ProcessNonIapSalePurchase(info, "ad_offer", multiplier > 1 ? Runtime::Format("ad_{0}", multiplier) : "ad",
                              multiplier);
    Owner.SaveAndUpload(true);
    return true;
}

bool PurchasesController::TryProcessFreeSalePurchase(const std::string& purchaseName) {
    const Purchase info = GetPurchaseInfo(purchaseName);
    if (!info) return false;
    _state->PlayerInfo.AddFreeOfferPurchase(info->Name, info->ShortProductId, Now());
    ProcessNonIapSalePurchase(info, "free_offer", "free");
    Owner.SaveAndUpload(true);
    return true;
}

bool PurchasesController::TryProcessHardSalePurchase(const std::string& purchaseName,
                                                     const std::string& source) {
    const Purchase info = GetPurchaseInfo(purchaseName);
    const auto purse = GameState::TryGetManager<ICoinPurse>();
    if (!info || !purse) return false;
    {
        const UnsaveGroup group = Owner.BeginGroupSave();
        if (!purse->TrySpendCoins(info->HardPrice, source)) return false;
        _state->PlayerInfo.AddHardOfferPurchase(info->Name, info->ShortProductId, info->HardPrice, Now());
        ProcessNonIapSalePurchase(info, "hard_offer", "hard");
    }
    Owner.SaveAndUpload(true);
    return true;
}

void PurchasesController::ProcessNonIapSalePurchase(const Purchase& info, const std::string& rewardSource,
                                                    const std::string& paymentWay, int32_t multiplier) {
    const UnsaveGroup group = Owner.BeginGroupSave();
    SalesSubController->OnPurchasedSale(info->Name);
    if (const RewardPackInfo* pack = GetRewardPackForPurchase(info))
        Owner.RewardsController->AddPendingRewards(MultiplyRewards(pack->Rewards, multiplier), rewardSource,
                                                   RewardsTrack::AllPurchases);
    UpdatePurchases();
    GameAnalytics::Facade().LogEvent(OfferCompletedEvent(info->Name, info->GroupId, paymentWay));
}

void PurchasesController::SavePendingFreePurchase(const std::string& purchaseName) {
    _state->PendingFreePurchases.Add(purchaseName);
    Owner.Save(true);
}

void PurchasesController::RemoveFromPendingFreePurchases(const std::string& purchaseName) {
    _state->PendingFreePurchases.Remove(purchaseName);
    Owner.Save(true);
}

void PurchasesController::ProcessPendingFreePurchases() {
    if (_state->PendingFreePurchases.IsEmpty()) return;
    const UnsaveGroup group = Owner.BeginGroupSave();
    for (const std::string& name : std::exchange(_state->PendingFreePurchases, {}))
        TryProcessFreeSalePurchase(name);
}

void PurchasesController::RegisterDoublePurchasePeriodStart() {
    if (IsDoubleFirstPurchaseStarted() ||
        Owner.ProgressController->FinishedRegularLevelsCount() < _config->MinLevelForDoubleFirstPurchase)
        return;
    _state->DoublePurchasePeriodStart = Now();
    Owner.Save(true);
}

QL::TimeDelta PurchasesController::DoubleFirstPurchasePeriod() const {
    return _config->DoubleFirstPurchaseTime;
}

bool PurchasesController::IsDoubleFirstPurchaseStarted() const {
    return _state->DoublePurchasePeriodStart != Runtime::DateTime::MinValue();
}

bool PurchasesController::IsDoubleFirstPurchaseActive() const {
    return !IsPayer() && IsDoubleFirstPurchaseStarted() && LeftDoublePurchaseTime() > QL::TimeDelta::Zero();
}

QL::TimeDelta PurchasesController::LeftDoublePurchaseTime() const {
    return DoubleFirstPurchasePeriod() - QL::TimeDelta(Now() - _state->DoublePurchasePeriodStart);
}

std::vector<std::string> PurchasesController::VisibleRegularSales() const {
    return SalesSubController->GetVisibleSales();
}

std::vector<SaleState>& PurchasesController::ActiveSalesStates() {
    return _state->ActiveSales;
}

PurchasesController::Purchase PurchasesController::GetSaleInfo(const std::string& saleName) const {
    return SalesSubController->GetSaleInfo(saleName);
}

std::shared_ptr<const QL::ResourcePack> PurchasesController::GetSaleResources(
    const std::string& saleName) const {
    return SalesSubController->GetSaleResources(saleName);
}

std::vector<std::string> PurchasesController::GetAvailableToAutoOpenSales(
    const std::vector<SaleShowTrigger>& triggers) const {
    return SalesSubController->GetAllSalesAvailableToAutoOpen(triggers);
}

int32_t PurchasesController::GetRemainingSalePurchasesCounter(const PurchaseInfo& purchaseInfo) const {
    return purchaseInfo.BuyCount - SalesSubController->GetSalePurchaseCountInAllCategories(purchaseInfo);
}

int32_t PurchasesController::GetSaleAdWatchCount(const std::string& saleName) const {
    return SalesSubController->GetSaleAdWatchCounter(saleName);
}

bool PurchasesController::IsFiniteSale(const std::string& saleName) const {
    return SalesSubController->IsFinite(saleName);
}

bool PurchasesController::IsOneTimeOffer(const std::string& saleName) const {
    return SalesSubController->IsOneTimeOffer(saleName);
}

QL::TimeDelta PurchasesController::GetLeftSaleTime(const std::string& saleName) const {
    return SalesSubController->GetLeftSaleTime(saleName);
}

void PurchasesController::TryShowNewRegularSales(SaleShowTrigger trigger) {
    SalesSubController->TryMakePendingSalesVisible(trigger);
}

void PurchasesController::TryIncreasedSaleAdWatchedCounter(const std::string& saleName) {
    SalesSubController->TryIncreaseSaleAdWatchCounter(saleName);
    Owner.Save(true);
}

void PurchasesController::AddOneTimeOfferToShownState(const PurchaseInfo& purchaseInfo) {
    SalesSubController->AddOneTimeOfferToShownState(purchaseInfo);
    Owner.SaveAndUpload(true);
}

void PurchasesController::TryForceUpdateSale() {
    SalesSubController->UpdateSales();
}

void PurchasesController::CleanUpCachedFiles() {
    const auto clean = [this] {
        Engine::Files::DeleteFolder(Runtime::Format(Rerorod::SalesSubController::CachedSaleResourceFormat,
                                                    Engine::Device::Shared().DataFolder(), ""));
        SalesSubController->ReloadCachedResourcesInfo();
    };
    QL::SafeCallWrapper::Call(clean, {});
}

}  // namespace Rerorod
