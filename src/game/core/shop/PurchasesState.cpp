#include "game/core/shop/PurchasesState.h"

#include <algorithm>

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PaymentInfo, "Rerorod.Core.Controller.State.PaymentInfo") {
    type.member("ProductId", &PaymentInfo::ProductId).note(QL::JsonEmptyIsNull{});
    type.member("PurchaseName", &PaymentInfo::PurchaseName).note(QL::JsonEmptyIsNull{});
    type.member("Price", &PaymentInfo::Price);
    type.member("AdPrice", &PaymentInfo::AdPrice);
    type.member("HardPrice", &PaymentInfo::HardPrice);
    type.member("Timestamp", &PaymentInfo::Timestamp);
    type.member("TransactionId", &PaymentInfo::TransactionId).note(QL::JsonEmptyIsNull{});
    type.member("Rewards", &PaymentInfo::Rewards);
}

DESCRIBE(PlayerPurchaseInfo, "Rerorod.Core.Controller.State.PlayerPurchaseInfo") {
    type.member("Purchases", &PlayerPurchaseInfo::Purchases);
    type.member("AdOfferPurchases", &PlayerPurchaseInfo::AdOfferPurchases);
    type.member("HardOfferPurchases", &PlayerPurchaseInfo::HardOfferPurchases);
    type.member("FreeOfferPurchases", &PlayerPurchaseInfo::FreeOfferPurchases);
}

DESCRIBE(PendingPurchaseInfo, "Rerorod.Core.Controller.State.PendingPurchaseInfo") {
    type.member("FullProductId", &PendingPurchaseInfo::FullProductId).note(QL::JsonEmptyIsNull{});
    type.member("PurchaseName", &PendingPurchaseInfo::PurchaseName).note(QL::JsonEmptyIsNull{});
    type.member("TriggerDate", &PendingPurchaseInfo::TriggerDate);
    type.member("Rewards", &PendingPurchaseInfo::Rewards);
    type.member("IsDoubled", &PendingPurchaseInfo::IsDoubled);
    type.member("IsDeferred", &PendingPurchaseInfo::IsDeferred);
}

DESCRIBE(SaleState, "Rerorod.Core.Controller.State.SaleState") {
    type.member("Name", &SaleState::Name).note(QL::JsonEmptyIsNull{});
    type.member("StartDate", &SaleState::StartDate);
    type.member("SaleShownDate", &SaleState::SaleShownDate);
    type.member("AdsWatched", &SaleState::AdsWatched);
    type.member("SaleAutoOpenDate", &SaleState::SaleAutoOpenDate);
}

DESCRIBE(PurchasesControllerState, "Rerorod.Core.Controller.State.PurchasesControllerState") {
    using State = PurchasesControllerState;
    type.base<BaseState>();
    type.member("PlayerInfo", &State::PlayerInfo);
    type.member("DoublePurchasePeriodStart", &State::DoublePurchasePeriodStart);
    type.member("PendingPurchases", &State::PendingPurchases);
    type.member("YooMoneyPendingTransactions", &State::YooMoneyPendingTransactions);
    type.member("LevelsPassedSinceLastPurchase", &State::LevelsPassedSinceLastPurchase);
    type.member("ActiveSales", &State::ActiveSales);
    type.member("ShownSales", &State::ShownSales);
    type.member("PendingFreePurchases", &State::PendingFreePurchases);
    type.member("SaleEndTime", &State::SaleEndTime);
    type.member("SaleEndLevel", &State::SaleEndLevel);
    type.member("GrantedTransactions", &State::GrantedTransactions);
}

namespace {

struct CategorySource {
    std::vector<PaymentInfo> PlayerPurchaseInfo::* History;
    float (*Price)(const PaymentInfo& payment);
};

const CategorySource& SourceOf(PurchaseCategory category) {
    static const std::vector<CategorySource> sources = {
        {&PlayerPurchaseInfo::Purchases, [](const PaymentInfo& payment) { return payment.Price; }},
        {&PlayerPurchaseInfo::AdOfferPurchases,
         [](const PaymentInfo& payment) { return static_cast<float>(payment.AdPrice); }},
        {&PlayerPurchaseInfo::HardOfferPurchases,
         [](const PaymentInfo& payment) { return static_cast<float>(payment.HardPrice); }},
        {&PlayerPurchaseInfo::FreeOfferPurchases, [](const PaymentInfo&) { return 0.f; }},
    };
    return sources.at(static_cast<size_t>(category));
}

void Count(PurchasesAggregatedInfo& info, PurchaseCategory category, const PaymentInfo& payment) {
    const float price = SourceOf(category).Price(payment);
    info.Sum += price;
    info.Max = std::max(info.Max, price);
    ++info.BuyCount[payment.PurchaseName];
}

}  // namespace

void PlayerPurchaseInfo::AddPurchase(const std::string& purchaseName, const std::string& productId,
                                     float priceTier, Runtime::DateTime purchaseTime) {
    Add(PurchaseCategory::Iap, {productId, purchaseName, priceTier, 0, 0, purchaseTime});
}

void PlayerPurchaseInfo::AddAdOfferPurchase(const std::string& purchaseName, const std::string& productId,
                                            int32_t adPriceTier, Runtime::DateTime purchaseTime) {
    Add(PurchaseCategory::Ad, {productId, purchaseName, 0, adPriceTier, 0, purchaseTime});
}

void PlayerPurchaseInfo::AddHardOfferPurchase(const std::string& purchaseName, const std::string& productId,
                                              int32_t hardPriceTier, Runtime::DateTime purchaseTime) {
    Add(PurchaseCategory::Hard, {productId, purchaseName, 0, 0, hardPriceTier, purchaseTime});
}

void PlayerPurchaseInfo::AddFreeOfferPurchase(const std::string& purchaseName, const std::string& productId,
                                              Runtime::DateTime purchaseTime) {
    Add(PurchaseCategory::Free, {productId, purchaseName, 0, 0, 0, purchaseTime});
}

void PlayerPurchaseInfo::Add(PurchaseCategory category, PaymentInfo payment) {
    if (PurchasesAggregatedInfo* info = _aggregatedInfos.Find(category)) Count(*info, category, payment);
    (this->*SourceOf(category).History).push_back(std::move(payment));
}

const PurchasesAggregatedInfo& PlayerPurchaseInfo::GetAggregatedInfo(PurchaseCategory category) const {
    if (const PurchasesAggregatedInfo* known = _aggregatedInfos.Find(category)) return *known;
    PurchasesAggregatedInfo info;
    for (const PaymentInfo& payment : this->*SourceOf(category).History) Count(info, category, payment);
    return _aggregatedInfos.Add(category, std::move(info));
}

}  // namespace Rerorod
