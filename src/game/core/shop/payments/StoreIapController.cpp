/*
 * Wraps the store's purchase wrapper, which exists only between Init and DeInit, so the methods
 * check for it first. StartPurchase either hands the product to the store or, outside production,
 * starts a timed simulation. Both ways end in OnPurchaseStatusChanged, which translates the
 * result, asks the game's callback whether the goods were given and only then confirms the grant
 * to the wrapper.
 */
#include "game/core/shop/payments/StoreIapController.h"

#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/events/ServiceEvents.h"
#include "libs/store/IPurchaseDataProvider.h"
#include "libs/store/PurchaseWrapper.h"
#include "libs/store/TransactionData.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"
#include "services/store/IStore.h"

namespace Rerorod {

/// The game's reasons begin with those of the store.
static PurchaseFailReason ConvertFailureReason(Services::PurchaseFailureReason reason) {
    // The cast holds only while both enums list the same reasons in the same order up to the
    // store's Unknown. A reason added to one of them must be added to the other at the same place.
    return reason < Services::PurchaseFailureReason::Unknown ? static_cast<PurchaseFailReason>(reason)
                                                             : PurchaseFailReason::Unknown;
}

void StoreIapController::Init(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
                              Callback purchaseStateChangedCallback) {
    // The callback and the subscription come before TryInitialize, so that a result delivered
    // while the store starts up is not missed.
    _purchaseStateChangedCallback = std::move(purchaseStateChangedCallback);
    _wrapper = std::make_shared<QL::Store::PurchaseWrapper>(std::move(purchaseDataProvider));
    _wrapper->OnPurchaseResult.Subscribe(this, {this, &StoreIapController::OnPurchaseStatusChanged});
    _wrapper->TryInitialize();
}

/// With the wrapper the store's listener goes, and the store keeps what is paid for the next one.
void StoreIapController::DeInit() {
    // The callback stays set, but OnPurchaseStatusChanged drops whatever comes without a wrapper,
    // a simulated payment that is still waiting included.
    _wrapper = nullptr;
}

bool StoreIapController::IsReady() const {
    return _wrapper && _wrapper->IsReady();
}

bool StoreIapController::IsPaying() const {
    // The wrapper knows nothing of simulated payments, so they are counted here.
    return _simulatedPayments > 0 || (_wrapper && _wrapper->IsPaying());
}

void StoreIapController::TryRestartWrapper() {
    if (_wrapper && !_wrapper->IsReady()) _wrapper->TryInitialize();
}

void StoreIapController::StartProductsRefresh() {
    if (_wrapper) _wrapper->StartProductsRefresh();
}

std::string StoreIapController::GetPrice(const std::string& storeProductId) const {
    return _wrapper ? _wrapper->GetPrice(storeProductId) : "";
}

double StoreIapController::GetPriceDecimal(const std::string& storeProductId) const {
    // Zero also stands for a missing wrapper, so it must not be shown as a price.
    return _wrapper ? _wrapper->GetPriceDecimal(storeProductId) : 0;
}

std::string StoreIapController::GetIsoCurrencyCode(const std::string& storeProductId) const {
    return _wrapper ? _wrapper->GetIsoCurrencyCode(storeProductId) : "";
}

std::string StoreIapController::AmazonUserId() const {
    return _wrapper ? _wrapper->GetAmazonUserID() : "";
}

PurchaseStart StoreIapController::StartPurchase(const std::string& fullProductId,
                                                const std::string& inGamePurchaseName,
                                                bool simulateFailPurchase) {
    if (fullProductId.empty()) return {false, PurchaseFailReason::ProductUnavailable};
    if (!_wrapper) {
        QL::Log::TraceError(QL::LogTag::IAP, "StoreIapController.StartPurchase: _wrapper is null");
        return {};
    }
    // The simulated outcome is used outside production only; there the wrapper must exist, but it
    // is not asked to buy.
    if (!Configs::IsProd())
        QaProcessPurchase(fullProductId, simulateFailPurchase).Forget();
    else if (!_wrapper->TryStartBuyProduct(fullProductId))
        return {false, PurchaseFailReason::PurchasingUnavailable};
    // Only now: windows wait from this event on, and a refusal is followed by no result.
    QL::EventManager::Fire(PurchaseStarted{inGamePurchaseName, fullProductId});
    return {true};
}

// The id is taken by value, since the coroutine goes on after the caller's string may be gone.
Engine::Task<> StoreIapController::QaProcessPurchase(std::string fullProductId, bool fails) {
    ++_simulatedPayments;
    co_await Engine::RealSeconds(QaPurchaseSeconds);
    // Counted down before the result is reported, so that the callback no longer finds this
    // payment running.
    --_simulatedPayments;
    QL::Store::TransactionData transaction;
    transaction.ProductId = transaction.PurchaseName = fullProductId;
    transaction.CurrentState =
        fails ? QL::Store::TransactionState::FAILED : QL::Store::TransactionState::COMPLETED;
    OnPurchaseStatusChanged(transaction);
}

void StoreIapController::OnPurchaseStatusChanged(const QL::Store::TransactionData& transaction) {
    if (!_wrapper || transaction.ProductId.empty()) return;
    // A deferred payment is named as such whatever failure reason came with it, since that is what
    // makes the result not final.
    const PurchaseFailReason reason = transaction.IsDeferred
                                          ? PurchaseFailReason::PurchaseDeferred
                                          : ConvertFailureReason(transaction.FailureReason);
    const bool isGranted = _purchaseStateChangedCallback(
        {transaction.CurrentState == QL::Store::TransactionState::COMPLETED, reason, transaction});
    // The callback may have called DeInit, so the wrapper is checked again. Without a grant
    // nothing is confirmed, and the payment stays open.
    if (isGranted && _wrapper) _wrapper->ConfirmGrant();
}

}  // namespace Rerorod
